import { FakeSLGGridTypeEm, unionSLGType } from "../../../../message/enums";
import { game } from "../../../game";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../../manager/FGUI";
import { type MapEvent, type SLGGridData, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import type { MapGridData } from "../rules/grid";

/** What a cell's tip is about. */
export type TipArgs = [
  mapGridData: MapGridData,
  slgGridData: SLGGridData,
  evtData: MapEvent | undefined,
];

const { None, Camp, Event, Radar, Castle, Cave, Mirage, Wonder1, Wonder2, Wonder3, Wonder4 } =
  FakeSLGGridTypeEm;
const views = UINameConst;

/** In the order of `eUnionWonderType`. */
const wonders = [Wonder1, Wonder2, Wonder3, Wonder4];

/** What stands for good leads somewhere by itself, as soon as that is built. */
const places: Partial<Record<FakeSLGGridTypeEm, UIInfo>> = {
  [Castle]: views.VQGuildMapView,
  [Cave]: views.VQGuildWorldCaveView,
  [Mirage]: views.VQGuildMirageView2,
};

/** Tells what stands on a cell of the shown map, and what can be done there. */
export function openCellTip(point: number): void {
  const { ins } = VQGuildSLGDataMgr;
  const cell = ins.getMapGridDataByPoint(point);
  const grid = game.FakePlaySLGMgr?.ins.mapGridDatas[point];
  if (!cell || !grid) return;
  if (wonders.includes(cell.type) && ins.checkCurGuildIsSelfGuild()) {
    const args = wonders.indexOf(cell.type) + 1;
    FGUIManager.ins.createOrOpenPanel2(views.VQGuildWonderView2, { args, isCloseOther: false });
    return;
  }
  const event = ins.getUnionSLGEventData(cell.key) ?? ins.getUnionSLGRadarData(cell.key);
  const place = places[cell.type];
  if (place?.view) {
    FGUIManager.ins.createOrOpenPanel2(place, { showAni: enumWindowAniType.Scale });
    return;
  }
  const view = tipOf(cell, event);
  if (!view?.view) return;
  const args: TipArgs = [grid, cell, event];
  FGUIManager.ins.createOrOpenPanel2(view, { args, isCloseOther: false });
  game.FakePlaySLGMgr?.ins.showAboveTip(point);
}

function tipOf({ type }: SLGGridData, event: MapEvent | undefined): UIInfo | undefined {
  if (type === None || type === Camp) return views.VQGuildWorldTip1;
  if (type === Event && event?.type === unionSLGType.yiji) return views.VQGuildRuinHuntTip1;
  if (type === Event) return views.VQGuildWorldTip2;
  return type === Radar ? views.VQGuildWorldTip4 : undefined;
}
