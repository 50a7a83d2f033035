/** Pictures that belong to a player: heads, frames, titles, chat backgrounds. */
export const VQ_PLAYER_URL = "dynamic/VQplayer/";

export function dropIconUrl(icon: string): string {
  return `dynamic/icon/VQdropIcon/${icon}.png`;
}

/** `pic` of a stone or a jade, with or without an ending. */
export function gambleStoneUrl(pic: string | undefined): string {
  return pic === undefined ? "" : `dynamic/icon/VQgambleStone/${pic.split(".")[0]}.png`;
}
