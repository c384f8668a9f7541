/** Says the styles for print whether the open sheet has something that is meant for paper. */
export const markPaper = (): void =>
  void document.documentElement.classList.toggle(
    'on-paper',
    document.querySelector('.sheet.on .paper') !== null,
  );
