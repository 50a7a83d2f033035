import type { EventName } from "./EventName";

/** How a player looks in the lists that name him. */
export interface Face {
  username: string;
  nickname: string;
  headIcon: number;
  headUrl: string;
  sex: number;
  cLv: number;
  curTitle: number;
}

/**
 * Brings what a manager keeps of players up to date, in as much of a face as each entry has. Whoever keeps
 * such a list for longer than a window is open calls it on `VQ_FACE_RENEWED`.
 */
export function renewFace(kept: Iterable<{ username: string }>, face: Face): void {
  const { username, nickname, headIcon, headUrl, sex, cLv, curTitle } = face;
  const looks = Object.entries({ nickname, headIcon, headUrl, sex, cLv, curTitle });
  for (const entry of kept)
    if (entry.username === username)
      Object.assign(entry, Object.fromEntries(looks.filter(([key]) => key in entry)));
}

declare module "./E" {
  interface Payloads {
    /** The player himself, a friend or a member of his guild looks otherwise, or has another name. */
    [EventName.VQ_FACE_RENEWED]: [face: Face];
  }
}
