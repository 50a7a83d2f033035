/** Who owns which head, head frame and chat frame. */
import { LookKind } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { VQChatBgTbl, VQHeadFrameTbl, VQHeadTbl } from "../../tbl";

/** The item that a new name costs. */
export const RENAME_CARD = 110;

/** A `headIcon` is the frame's id times this, plus the head's id. */
const FRAME_STEP = 10_000;

/** `unlock` names the item that gives it; 0 is everybody's. */
export interface LookRow {
  id: number;
  unlock: number;
}

export const LOOK_TABLES = {
  [LookKind.HeadFrame]: VQHeadFrameTbl,
  [LookKind.ChatFrame]: VQChatBgTbl,
  [LookKind.Head]: VQHeadTbl,
};

export const headOf = (headIcon: number): number => headIcon % FRAME_STEP;
export const frameOf = (headIcon: number): number => Math.floor(headIcon / FRAME_STEP);
export const packHead = (frame: number, head: number): number => frame * FRAME_STEP + head;

/** A frame is listed under its item; a head stays in the bag. */
export function ownsLook({ titleData, bagData }: UserDataGS2C, { unlock }: LookRow): boolean {
  const isListed = [...titleData.hfArr, ...titleData.chatArr].some(({ cfgId }) => cfgId === unlock);
  return unlock === 0 || isListed || bagData.getItemCount(unlock) > 0;
}

export function lookInUse({ headIcon, curChat }: UserDataGS2C, kind: LookKind): number {
  if (kind === LookKind.ChatFrame) return curChat;
  return kind === LookKind.Head ? headOf(headIcon) : frameOf(headIcon);
}
