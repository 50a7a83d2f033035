/** Changes the tester's own player, which only a development server does. */
import { escapeMarkup, http } from "../../../engine";
import type { PlayerSetup } from "../../message/devService";
import { ExploreType } from "../../message/enums";
import { GSMIns } from "../manager/DataCenter";
import { FloatEffect } from "../module/floatText/FloatEffect";
import { LevelMgr } from "../module/VQLevel/LevelMgr";
import { VQExploreChapterTbl } from "../tbl";
import { LocalEnum, LocalUtil } from "../utils/LocalUtil";
import { PlusUtils } from "../utils/PlusUtils";

/** The running game hears of the change at once. A refusal is a floating notice. */
export async function changeTestPlayer(setup: Omit<PlayerSetup, "account">): Promise<boolean> {
  const account = LocalUtil.getAnyLocal<{ userName?: string }>(LocalEnum.voLoginDataNew)?.userName;
  const { ok, text } = await http.post("/api/dev/player", JSON.stringify({ ...setup, account }));
  if (!ok) FloatEffect.upItems(`服务器没有答应 ${escapeMarkup(text)}`);
  return ok;
}

/** So many chapters of the line further on, or to its last. */
export function skipChapters(count: number): Promise<boolean> {
  const now = LevelMgr.getExploreDataByExploreType(ExploreType.explore)?.curExploreChapterId ?? 0;
  const ahead = VQExploreChapterTbl.getAllCfg().filter(
    ({ id, chapterType }) => chapterType === ExploreType.explore && id > now,
  );
  return changeTestPlayer({ chapter: ahead.slice(0, count).at(-1)?.id });
}

/** The page starts anew, and hears nothing until then: it would announce each of his functions. */
export async function becomeSamplePlayer(): Promise<void> {
  GSMIns.pause();
  if (await changeTestPlayer({ sample: "seasoned" })) PlusUtils.reload();
  else GSMIns.resume();
}
