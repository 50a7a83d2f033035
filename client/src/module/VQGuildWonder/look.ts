/** How wonders and carts are shown, on the screens and on the map. */
import type { DisplayNode } from "../../../../engine";
import type { eUnionWonderType } from "../../../message/enums";
import type { WonderBuilderItem } from "../../../res/ui/VQGuildWonder";
import { enumWindowAniType } from "../../manager/FGUI";
import {
  type AttrPair,
  VQGuildWonderBuildTbl,
  VQGuildWonderCarTbl,
  VQGuildWonderTbl,
  VQPropTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { VQResUrlEm } from "../../VQDefines";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { hungUp } from "./rules/carts";
import { levelOf } from "./skills";
import { type HangupEntry, VQGuildWonderMgr } from "./VQGuildWonderMgr";

/** How a window opens over the page, which stays. */
export const overPage = {
  showAni: enumWindowAniType.Scale,
  isCloseOther: false,
  destroyOther: false,
};

/** The building as it stands now. */
export function wonderSkeleton(kind: eUnionWonderType): string {
  const level = levelOf(kind);
  const row = VQGuildWonderTbl.getCfgByTypeAndLv(kind, level);
  return VQResUrlEm.slgSpine + ((level > 0 ? row?.res : row?.zeroRes) ?? "");
}

export const propValue = ([key, value]: Readonly<AttrPair>): string =>
  VQPropTbl.convertPropValueToText(key, value);

/** A place at a wonder; without an entry it is free. */
export function renderBuilder(cell: WonderBuilderItem, entry: HangupEntry | undefined): void {
  cell.m_c1.selectedIndex = Number(entry !== undefined);
  if (!entry) return;
  const member = VQGuildMgr.ins.getGuildMemberData(entry.username);
  cell.m_head.setOtherHead(member?.headIcon ?? 0, member?.cLv ?? 1, 0, 0, member?.sex ?? 0);
  opensCard(cell.m_head, entry.username);
  cell.m_lab_name.text = member?.nickname ?? "";
  renderTime(cell, entry);
}

export function renderTime(
  cell: Pick<WonderBuilderItem, "m_progress" | "m_lab_time">,
  entry: HangupEntry,
): void {
  const passed = hungUp(entry, ServerTime.serverTime);
  cell.m_progress.max = hungUp({ startTime: 0 }, Infinity);
  cell.m_progress.value = passed;
  cell.m_lab_time.text = DateUtil.getHMS_countdown(passed);
}

/** What is built there in an hour: a cart that is full builds no more. */
export function hourlyAt(kind: eUnionWonderType, carts: readonly HangupEntry[]): number {
  const longest = hungUp({ startTime: 0 }, Infinity);
  const building = carts.filter((cart) => hungUp(cart, ServerTime.serverTime) < longest);
  return VQGuildWonderBuildTbl.getCfg(kind)?.getHourVal(building) ?? 0;
}

interface CarControl {
  visible: boolean;
  m_c1: { selectedIndex: number };
  m_title: { text: string };
  m_spine: DisplayNode;
}

/** The player's own cart; nothing without one. */
export function showOwnCar(control: CarControl, scale: number, anchorX = NaN, anchorY = NaN): void {
  const { ins } = VQGuildWonderMgr;
  const { ownEntry } = ins;
  control.visible = ownEntry !== undefined;
  if (!ownEntry) return;
  control.m_c1.selectedIndex = ownEntry.curCar;
  control.m_title.text = VQGuildWonderCarTbl.getCfg(ownEntry.curCar + 1)?.car_name ?? "";
  void ins.createCarSpine(ownEntry.curCar + 1, control.m_spine, scale, anchorX, anchorY);
}
