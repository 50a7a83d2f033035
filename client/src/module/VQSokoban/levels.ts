import { readLevel } from "./rules";

/** The level of an id. One that cannot be played is reported, and the next sound one takes its place. */
export function levelFrom(
  rows: readonly { id: number; level: string }[],
  id: number,
): string | undefined {
  const from = Math.max(
    0,
    rows.findIndex((row) => row.id === id),
  );
  for (const row of [...rows.slice(from), ...rows.slice(0, from)]) {
    const level = readLevel(row.level);
    if (typeof level !== "string") return row.level;
    console.error(`box level ${row.id} is skipped: ${level}`);
  }
  return undefined;
}
