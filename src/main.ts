import './shell/frame.css';
import { installShell, startShell } from './shell/install';

// Every folder adds what it brings to the others, then the first screen is drawn.
installShell();

startShell();
