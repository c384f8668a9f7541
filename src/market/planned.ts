/** What the screens of buying lead to and later features bring. */
export interface Planned {
}
