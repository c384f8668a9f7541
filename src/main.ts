import './shell/frame.css';
import { installShell, startShell } from './shell/install';

// Every folder adds what it brings to the others, then the first screen is drawn.
installShell();

// Screens to try the frame with; the built app never contains them.
if (import.meta.env.DEV && location.search.includes('samples')) (await import('../test/samples')).installSamples();

startShell();
