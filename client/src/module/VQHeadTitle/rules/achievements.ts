/** What a title is earned by, and what titles and frames add. */
import { type OneTitleData, TitleData } from "../../../../message/game/TitleMsg";
import {
  type AttrPair,
  VQChatBgTbl,
  VQHeadFrameTbl,
  VQHeadTitleAchievenmentTbl,
  VQHeadTitleTbl,
} from "../../../tbl";
import { sumProps } from "../../VQProp/attributes";
import { isLimited, hasExpired, titleOfItem } from "./index";

/** The title or the frame that an item brings, if he has it. */
function heldOf({ oneArr, hfArr, chatArr }: TitleData, item: number): OneTitleData | undefined {
  const title = titleOfItem(item);
  return title
    ? oneArr.find(({ cfgId }) => cfgId === title.id)
    : [...hfArr, ...chatArr].find(({ cfgId }) => cfgId === item);
}

/** Whether it is his already, without an end. */
export function isHadForGood(titleData: TitleData, item: number): boolean {
  const held = heldOf(titleData, item);
  return held !== undefined && !isLimited(held);
}

/** Whether it is his now, be it for a while. */
export function isHadNow(titleData: TitleData, item: number, now: number): boolean {
  const held = heldOf(titleData, item);
  return held !== undefined && !hasExpired(held, now);
}

export function achievementOf(titleId: number): VQHeadTitleAchievenmentTbl | undefined {
  return VQHeadTitleAchievenmentTbl.getAllCfg().find(
    ({ reward }) => titleOfItem(reward)?.id === titleId,
  );
}

/** A progress record holds the counts of its type's open achievements, by their ids. */
export function progressOf(titleData: TitleData, row: VQHeadTitleAchievenmentTbl): number {
  if (TitleData.getOneTA(titleData, row.id)?.[0].okT) return row.param2;
  const text = TitleData.getOneTAP(titleData, row.type)?.[0].valJson;
  return text ? ((JSON.parse(text) as Partial<Record<number, number>>)[row.id] ?? 0) : 0;
}

/** Every title that is owned counts, worn or not. */
export function titleProps({ oneArr }: TitleData, now: number): AttrPair[] {
  const running = oneArr.filter((one) => !hasExpired(one, now));
  return sumProps(running.map(({ cfgId }) => VQHeadTitleTbl.getCfg(cfgId)?.have_prop));
}

export function frameProps({ hfArr, chatArr }: TitleData): AttrPair[] {
  const items = new Set([...hfArr, ...chatArr].map(({ cfgId }) => cfgId));
  const rows = [...VQHeadFrameTbl.getAllCfg(), ...VQChatBgTbl.getAllCfg()];
  return sumProps(rows.filter(({ unlock }) => items.has(unlock)).map((row) => row.have_prop));
}
