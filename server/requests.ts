/** Reading what a client has sent. Anything but the expected form refuses the request. */
import { Refused, refuse } from "./refuse";

export function wholeNumber(value: unknown, least: number, most = Number.MAX_SAFE_INTEGER): number {
  const fits =
    typeof value === "number" && Number.isInteger(value) && value >= least && value <= most;
  return fits ? value : refuse(Refused.BadRequest);
}

export function objectIn(text: string | undefined): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(text ?? "");
    if (typeof value === "object" && value !== null) return value as Record<string, unknown>;
  } catch {
    // Refused below, like a text that holds no object.
  }
  refuse(Refused.BadRequest);
}

export function listIn(text: string | undefined): unknown[] {
  const list = objectIn(text);
  return Array.isArray(list) ? list : refuse(Refused.BadRequest);
}

/**
 * Letters that show nothing, or turn a line round, and marks heaped on one letter, which grow over the lines
 * above: no name may hold them. The sign that colours an emoji needs the one before it.
 */
export const UNSEEN = /(?!\ufe0f)[\p{C}\p{Default_Ignorable_Code_Point}\u2800]|^\ufe0f|\p{M}{3}/u;

/** A list in which nothing stands twice. */
export function distinctIn(text: string | undefined): unknown[] {
  const list = listIn(text);
  return new Set(list).size === list.length ? list : refuse(Refused.BadRequest);
}

/** What a client has named. "constructor" is in every object, and nobody's guid. */
export const entryAt = <T>(record: Readonly<Record<string, T>>, key: string): T | undefined =>
  Object.hasOwn(record, key) ? record[key] : undefined;
