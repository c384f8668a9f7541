// Runs before all else. On a slow line the script that draws the bar comes first and what the map shows follows it; else
// both come together. How slow it is shows in how long this file took, whatever stands between phone and server.
const slow = performance.getEntriesByName(document.currentScript.src).some(({ duration }) => duration > 300);
document.documentElement.classList.toggle('slow-line', slow);
if (!slow) for (const link of document.querySelectorAll('link[data-media]')) link.media = link.dataset.media;
