/** What the screens of lingbao draw alike. */
import type { BigLingBao, CostLine, PropLine, StarCell } from "../../../res/ui/VQLingBao/parts";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import {
  type AttrPair,
  type ItemPair,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
  VQPropTbl,
  VQQualityTbl,
  VQSkillClientTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import type { VQItem } from "../item/VQItem";
import { PetMgr } from "../VQPet/PetMgr";
import { SlotType } from "./rules";
import type { LingBaoPageArgs } from "./VQLingBaoDevelopMainCtrl";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

/** Page 0 of a quality's controller. */
const FIRST_QUALITY = 2;
const STAR_SOUND = 10155;

export const qualityPage = (quality: number): number => Math.max(0, quality - FIRST_QUALITY);

/** An attribute now, and after the next step. */
export interface PropText {
  name: string;
  valStr: string;
  nextStr: string;
}

export interface LingBaoTipsArgs {
  cfgId: number;
  /** The star row to show. */
  starLv: number;
  showBtns: boolean;
}

export function openTips(args: LingBaoTipsArgs): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTipsLingBaoView, {
    args,
    showAni: enumWindowAniType.Scale,
  });
}

export function openDevelop(page: number, args: LingBaoPageArgs): void {
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_LING_BAO_DEVELOP_MAIN_VIEW, [
    true,
    page,
    enumWindowAniType.Scale,
    args,
  ]);
}

export const typeName = (type: number): string => (type === SlotType.Active ? "主动" : "被动");

export function qualityName(starLvId: number): string {
  const { quality = 1 } = VQLingBaoStarLvTbl.getCfg(starLvId) ?? {};
  return `${VQQualityTbl.getCfg(quality)?.quality ?? ""}品`;
}

/** Its cell in the colour of its star row, with as many stars. */
export function showInCell(cell: VQItem, id: number, starLvId: number): void {
  const { quality = 1, star = 0 } = VQLingBaoStarLvTbl.getCfg(starLvId) ?? {};
  cell.showTips = false;
  cell.setData(id);
  cell.m_bg.icon = VQLingBaoMgr.ins.getQualityFrame(quality);
  cell.starCount = star + 1;
}

export function showBig(ui: BigLingBao, id: number, starLvId: number, words: string): void {
  const row = VQLingBaoTbl.getCfg(id);
  const { quality = 0 } = VQLingBaoStarLvTbl.getCfg(starLvId) ?? {};
  ui.m_icon.url = VQLingBaoMgr.ins.getIcon(id);
  ui.m_name.text = row?.name ?? "空位";
  ui.m_lv.text = `${typeName(row?.type ?? 0)} · ${words}`;
  ui.m_quality.selectedIndex = qualityPage(quality);
}

/** The skill of a lingbao at a star, with its name; empty where it has none. */
export function skillText(id: number, starLvId: number): string {
  const skill = VQLingBaoMgr.ins.skillOf(id, starLvId);
  if (!skill) return "";
  const level = (VQLingBaoStarLvTbl.getCfg(starLvId)?.star ?? 0) + 1;
  const name = VQSkillClientTbl.getCfg(skill)?.name ?? "";
  return `[b]${name}[/b]：${PetMgr.parseSkillDesc(skill, level)}`;
}

/** Lines for what is and what will be; `next` may bring attributes of its own. */
export function propTexts(now: readonly AttrPair[], next: readonly AttrPair[] = []): PropText[] {
  const after = new Map(next);
  const keys = new Set([...now, ...next].map(([key]) => key));
  const before = new Map(now);
  return [...keys].map((key) => ({
    name: VQPropTbl.getName(key),
    valStr: VQPropTbl.convertPropValueToText(key, before.get(key) ?? 0),
    nextStr: VQPropTbl.convertPropValueToText(key, after.get(key) ?? before.get(key) ?? 0),
  }));
}

export function showProp(line: PropText, cell: PropLine, isMax: boolean): void {
  cell.m_name.text = line.name;
  cell.m_value.text = line.valStr;
  cell.m_next.text = line.nextStr;
  cell.m_isMax.selectedIndex = Number(isMax || line.nextStr === line.valStr);
  cell.m_isShowBg.selectedIndex = 1;
}

export function showCost([key, count]: ItemPair, cell: CostLine): void {
  const have = DC.getItemCostNum(key);
  cell.m_item.setData(key);
  cell.m_have.text = StringUtils.convertNum(have);
  cell.m_need.text = `/${StringUtils.convertNum(count)}`;
  cell.m_c1.selectedIndex = Number(have < count);
}

/** The first star row of the next quality; none at the last. */
export function nextQuality(starLvId: number): number | undefined {
  const quality = VQLingBaoStarLvTbl.getCfg(starLvId)?.quality;
  for (let id = starLvId; ; id++) {
    const row = VQLingBaoStarLvTbl.getCfg(id);
    if (!row || row.quality !== quality) return row && id;
  }
}

/** How many stars a quality has. */
export function starsOf(starLvId: number): number {
  const row = VQLingBaoStarLvTbl.getCfg(starLvId);
  const tier = row ? VQLingBaoStarLvTbl.getCfgByQuality(row.step, row.quality) : [];
  return new Set(tier.map(({ star }) => star)).size;
}

const sounded = new WeakSet<StarCell>();

/** The star at which the lingbao stands glows; with `isNew`, it springs in. A new quality has a window of its own. */
export function showStar(
  index: number,
  cell: StarCell,
  [current, quality]: readonly [current: number, quality: number],
  isNew = false,
): void {
  cell.m_gain.setHook("go", () => {});
  cell.m_state.selectedIndex = current >= index ? 0 : 1;
  cell.m_style.selectedIndex = qualityPage(quality);
  cell.m_glow.stop();
  if (isNew && index === current && current > 0) {
    cell.m_gain.setHook("go", () => {
      if (!sounded.has(cell)) SoundUtils.ins.playSoundById(STAR_SOUND);
      sounded.add(cell);
    });
    cell.m_gain.play();
  }
  if (index === current) cell.m_glow.play(null, -1);
}
