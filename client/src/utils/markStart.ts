/** The stations from the player's admission to his first screen, in their order. */
export type StartMark =
  | "admitted"
  | "script"
  | "tables"
  | "record"
  | "packages"
  | "opened"
  | "drawn";

/** Notes a station on the page's time line, for the browser's tools and the start's bench. */
export function markStart(station: StartMark): void {
  performance.mark(`start:${station}`);
}
