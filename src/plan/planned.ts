/** What the planners lead to and later features bring. */
export interface Planned {
}
