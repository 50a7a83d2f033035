/** What the screens of all puzzles share: the solved dialog, the skip item, and the side line's end. */
import type { UIObject } from "../../../../engine";
import type { Activity1Data } from "../../../message/game/ActivityMsg";
import {
  ExploreSubLineFinishC2GS,
  ExploreSubLineFinishGS2C,
} from "../../../message/game/ExploreMapMsg";
import type { SkipButton } from "../../../res/ui/VQMiniGame";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { FUIBase } from "../../manager/FGUI";
import { type ItemPair, VQExploreSideEventMinigameTbl, VQExploreSideEventTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { TipsSelectType } from "../Tips/TipsSelectData";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { PAID_SKIP } from "./rules";
import { StringUtils } from "../../utils/StringUtils";

/** After these, the way past a puzzle may cost something else. */
export const SKIP_EVENTS = [EventName.STOCK_CHANGED];

/** The puzzle that stands on a side line; nothing for a side line of another kind, or none. */
export function puzzleOf(evtId: number | undefined): VQExploreSideEventMinigameTbl | undefined {
  const line = VQExploreSideEventTbl.getCfg(evtId ?? 0);
  return line && VQExploreSideEventMinigameTbl.getCfg(line.exploreSideEventId);
}

/** The only way on is the confirm button. */
export function showSolved(words: string, onConfirm: () => void): void {
  const notice = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  Object.assign(notice, { type: TipsSelectType.Notice, context: words });
  notice.btnConfirmHandle = onConfirm;
  notice.show();
}

/**
 * Solved is solved: a report that a cut line has swallowed goes out again once the record is back, if
 * the level is still open in it.
 */
export function reportSolved(
  report: (onFailed: (error?: string) => unknown) => unknown,
  isOpen: () => boolean,
): void {
  const { username } = DC.selfVo;
  const again = () => {
    if (DC.selfVo.username === username && isOpen()) reportSolved(report, isOpen);
  };
  report((error) => {
    if (error === undefined) E.ins.once(EventName.INIT_SELFSETOVER, null, again);
  });
}

/** The same for a level of an activity. */
export function claimLevel(
  request: [aid: number, a2Id: number, type: number, text: string],
  isOpen: (data: Activity1Data) => boolean,
): void {
  const { ins } = VQActivityNet;
  reportSolved(
    (onFailed) => ins.askFor(ins, request, undefined, onFailed, { parallel: true }),
    () => {
      const node = VQActivityManager.ins.getNodeById(request[0]);
      return node !== undefined && isOpen(node.activityData);
    },
  );
}

export function finishSideLine(evtId: number): void {
  const { ins } = VQBigWorldMapMgr;
  const land = VQExploreSideEventTbl.getCfg(evtId)?.geologyId ?? 0;
  reportSolved(
    (onFailed) => ins.sendExploreSubLineFinishMsg({ subLineId: evtId }, onFailed),
    () => ins.getActiveEvts(land).some(({ id }) => id === evtId),
  );
}

/** Icon and stock of the skip item; its dot calls while the stock is enough for a skip. */
export function showSkipItem(button: SkipButton, pair: ItemPair | undefined): void {
  button.visible = pair !== undefined;
  if (!pair) return;
  const [item, count] = pair;
  const held = DC.getItemCostNum(item);
  button.m_icon.url = ItemMgr.getItemIcon(item);
  button.m_name.text = ItemMgr.getItemName(item);
  button.m_count.text = StringUtils.convertNum(held);
  button.m_red.visible = held >= count;
}

/** Asks whether the puzzle is to be skipped: with its item, or for its price by whoever lacks that. */
export function askToSkip(
  { skipItem, skipItem2 }: { skipItem: ItemPair[]; skipItem2: ItemPair[] },
  onSkip: (isPaid: boolean) => unknown,
): void {
  const [[item, count]] = skipItem;
  const isPaid = DC.getItemCostNum(item) < count;
  const cost = isPaid ? skipItem2 : skipItem;
  if (!DC.chkItemCostEnough(cost)) return;
  askToConfirm(`是否花费${ItemMgr.getDesc(cost)}跳过这一局？`, () => {
    if (DC.chkItemCostEnough(cost)) onSkip(isPaid);
  });
}

/** Skips the puzzle of a side line. The view closes when the server has let it pass; until then `table` rests. */
export function skipSideLine(view: FUIBase, evtId: number, table: UIObject): void {
  const puzzle = puzzleOf(evtId);
  if (!puzzle) return;
  askToSkip(puzzle, (isPaid) => {
    table.touchable = false;
    sendSkip(view, evtId, isPaid, () => (table.touchable = true));
  });
}

/** `onFailed` runs on a refusal and on a cut line. */
export function sendSkip(
  view: FUIBase,
  subLineId: number,
  isPaid: boolean,
  onFailed?: () => unknown,
): void {
  const itemId = isPaid ? PAID_SKIP : Number(puzzleOf(subLineId)?.skipItem[0][0]);
  const request = ExploreSubLineFinishC2GS.with({ subLineId, itemId });
  askRecord(view, request, { answer: ExploreSubLineFinishGS2C, onFailed }, () =>
    view.onClosePanel(),
  );
}
