import './print.css';

/** Prints the open sheet's part of the class "paper". */
export const printPage = (): void => print();
