import type { Frames } from "../../../engine/res/drawing";
import { VQHeadTitleTbl } from "../tbl";
import { type Address, numberIn, parseAddress } from "./address";
import { title, TITLE_FRAMES } from "./ornaments";
import { numbered } from "./puppets";

const FRAME_MS = 110;

/** The effect of the package "VQHeadTitle" + id: the title's band with a glint that runs over it. */
export function animatedTitle({ folders }: Address): Frames | undefined {
  const row = VQHeadTitleTbl.getCfg(numberIn(folders.at(-1)!));
  if (!row) return undefined;
  const { name } = parseAddress(row.title_id);
  const frames = numbered(0, TITLE_FRAMES - 1, (i) => ({
    picture: title(parseAddress(`${name}/${i}`)),
  }));
  return { frames, intervalMs: FRAME_MS };
}
