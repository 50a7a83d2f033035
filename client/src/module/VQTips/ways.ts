/** The rows that tell where a thing comes from. */
import { ArtifactType } from "../../../message/enums";
import type { UI_Ways } from "../../../res/ui/VQTips";
import { DC } from "../../manager/DataCenter";
import {
  type ItemKey,
  recipeOf,
  VQActivity1Tbl,
  VQArtifactTbl,
  VQBigMapInfoTbl,
  VQExploreChapterTbl,
  VQFairyBadgeTbl,
  VQFunctionOpenTbl,
  VQGachaInfoTbl,
  VQGamePanelTbl,
  VQItemTbl,
  VQModuleTbl,
  VQOutputTbl,
} from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { landReached } from "../VQGacha/rules";
import { isTraded } from "./thingTexts";

/** One line of where a thing comes from. */
export interface Way {
  text: string;
  /** A row of `VQGamePanel`. */
  panel: number;
  /** What its window opens at, where the row's own page would miss the thing. */
  place?: number;
  /** Why it leads nowhere for now. */
  closed?: string;
}

const MARKET = 1337;

/** Windows that have a thing in one place only, or at times. */
const PLACES: Partial<Record<number, (key: ItemKey) => Partial<Way>>> = {
  1236: festivalOf,
  1329: shelfOf,
  1331: landThatHides,
  1372: (key) => ({ place: pieceOf(key) }),
};

export function outputOf(key: ItemKey): VQOutputTbl | undefined {
  const entry =
    VQOutputTbl.getCfgByItem(key).at(0) ?? VQFairyBadgeTbl.getCfg(Number(key))?.outputid;
  return entry === undefined ? undefined : VQOutputTbl.getOutPutTbl(entry);
}

/** Those of the tables, and the market for what is traded there. */
export function waysOf(key: ItemKey): Way[] {
  const { desc = [], link = [] } = outputOf(key) ?? {};
  const ways = desc.map((text, at): Way => {
    const panel = link[at] ?? 0;
    return { text, panel, ...PLACES[panel]?.(key) };
  });
  if (isTraded(key)) ways.push({ text: "交换行", panel: MARKET, place: Number(key) });
  return ways;
}

/** `leave` runs before a jump that will happen. */
export function showWays(ui: UI_Ways, ways: Way[], leave: () => void): void {
  ui.m_hasWay.selectedIndex = ways.length > 0 ? 1 : 0;
  ui.m_wayList.setData(ways, (way, cell) => {
    const panel = panelOf(way.panel);
    const isOpen = !panel || (isFunctionOpen(panel.funid) && !way.closed);
    cell.m_title.text = way.text;
    cell.m_state.selectedPage = isOpen ? "open" : "locked";
    cell.m_btn_operate.visible = panel !== undefined;
    cell.m_btn_operate.setClick(() => panel && follow(way, leave));
  });
}

export function follow({ panel, place, closed }: Way, leave: () => void): void {
  const isOpen = isFunctionOpen(VQGamePanelTbl.getByCfg(panel)?.funid ?? 0);
  if (isOpen && closed) FloatEffect.upItems(closed);
  else goTo(panel, leave, place);
}

/** Where he may not go he is only told why, and the tip stays. */
export function goTo(panelId: number, leave: () => void, place?: number): void {
  if (!JumpView.mayJump(panelId)) return;
  leave();
  JumpView.jump(panelId, true, place);
}

function panelOf(id: number): VQGamePanelTbl | undefined {
  const panel = VQGamePanelTbl.getByCfg(id);
  if (!panel) console.error(`VQGamePanel has no row ${id}`);
  else if (!panel.funid || VQFunctionOpenTbl.getCfg(panel.funid)) return panel;
  else console.error(`VQFunctionOpen has no row ${panel.funid}, which panel ${id} names`);
  return undefined;
}

/** What the fragments make; any other thing is itself. */
function pieceOf(key: ItemKey): number {
  return Number(recipeOf(VQItemTbl.getCfg(Number(key)))?.results[0][0] ?? key);
}

/**
 * Whole suits bring other things too: for these it opens at the row's own page. General fragments make a great
 * antique; any other takes them once it has been found, or has enough of its own to be composed there.
 */
function shelfOf(key: ItemKey): Partial<Way> {
  const row = VQArtifactTbl.getCfg(pieceOf(key));
  const isMissing =
    row?.type === ArtifactType.Normal &&
    !DC.selfVo.vq_artifact.artifactArr[row.id] &&
    DC.getItemCostNum(row.fragId) < row.synthesizeNum;
  return { place: row?.id, closed: isMissing ? "先找到这件古董，才换得了" : undefined };
}

/** Each land hides its own treasures: the furthest one within reach is shown, else the next ahead. */
function landThatHides(key: ItemKey): Partial<Way> {
  const piece = pieceOf(key);
  const lands = VQGachaInfoTbl.getAllCfg()
    .filter((row) => [row.item600, row.item500, row.item400].some((ids) => ids.includes(piece)))
    .map(({ mainLandId }) => mainLandId);
  if (lands.length === 0) return {};
  const reached = lands.filter((land) => land <= landReached(DC.selfVo));
  const place = reached.length > 0 ? Math.max(...reached) : Math.min(...lands);
  const chapter = VQExploreChapterTbl.getArrByMainLandId(place).at(0);
  return {
    text: `寻宝 · ${VQBigMapInfoTbl.getCfg(place)?.name ?? ""}`,
    place,
    closed: reached.length > 0 ? undefined : `第${chapter?.areaId ?? place}幕开启`,
  };
}

/** A festival has its own coins in its currency bar, and they come only while it lasts. */
function festivalOf(key: ItemKey): Partial<Way> {
  const festivals = VQActivity1Tbl.getAllCfg().filter(({ currencyBar }) =>
    VQModuleTbl.getCfg(currencyBar)?.resource_bar?.some(([shown]) => String(shown) === String(key)),
  );
  const isOver =
    festivals.length > 0 && !festivals.some(({ id }) => VQActivityManager.ins.checkOpenByCfgId(id));
  return isOver ? { closed: "热闹散了，下回开张再来领" } : {};
}
