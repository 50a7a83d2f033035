import { FakeSLGGridTypeEm, slgMonsterType, unionSLGType } from "../../../../message/enums";
import { game } from "../../../game";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../../manager/FGUI";
import { DC } from "../../../manager/DataCenter";
import { VQGuildWorldMonsterTbl } from "../../../tbl";
import { isRuin } from "../../VQGuildRuinHunt/rules";
import { VQGuildRuinHuntMgr } from "../../VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { mayEnter } from "../mayEnter";
import { type MapEvent, type SLGGridData, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import type { MapGridData } from "../rules/grid";

/** What a cell's tip is about. */
export type TipArgs = [
  mapGridData: MapGridData,
  slgGridData: SLGGridData,
  evtData: MapEvent | undefined,
];

const { None, Camp, Event, Radar, Castle, Cave, Mirage, SandWorm, ForbiddenLand, Escort } =
  FakeSLGGridTypeEm;
const { Wonder1, Wonder2, Wonder3, Wonder4 } = FakeSLGGridTypeEm;
const views = UINameConst;

/** In the order of `eUnionWonderType`. */
const wonders = [Wonder1, Wonder2, Wonder3, Wonder4];

/** What stands for good leads somewhere by itself. */
const places: Partial<Record<FakeSLGGridTypeEm, UIInfo>> = {
  [Castle]: views.VQGuildMapView,
  [Cave]: views.VQGuildWorldCaveView,
  [Mirage]: views.VQGuildMirageView,
  [ForbiddenLand]: views.VQGuildForbiddenLandView,
  [Escort]: views.VQGuildEscortView,
};

/** What only its own guild may enter, or send its teams to. A guest takes part in ruins alone. */
const isOwnOnly = (type: FakeSLGGridTypeEm, event?: MapEvent): boolean =>
  wonders.includes(type) ||
  type === SandWorm ||
  places[type] !== undefined ||
  (event !== undefined && !isRuin(event));

/** Tells what stands on a cell of the shown map, and what can be done there. */
export function openCellTip(point: number): void {
  const { ins } = VQGuildSLGDataMgr;
  const cell = ins.getMapGridDataByPoint(point);
  // Whoever marches there goes to the first cell of what he was shown.
  const [first = point] = ins.getAreaByPoint(point) ?? [];
  const grid = game.FakePlaySLGMgr?.ins.mapGridDatas[first];
  if (!cell || !grid) return;
  if (wonders.includes(cell.type) && ins.checkCurGuildIsSelfGuild()) {
    const args = wonders.indexOf(cell.type) + 1;
    FGUIManager.ins.createOrOpenPanel2(views.VQGuildWonderView2, { args, isCloseOther: false });
    return;
  }
  const event = ins.getUnionSLGEventData(cell.key) ?? ins.getUnionSLGRadarData(cell.key);
  const isForeign = !ins.checkCurGuildIsSelfGuild() && isOwnOnly(cell.type, event);
  const place = places[cell.type];
  if (place && !isForeign) {
    if (mayEnter(place.uiName))
      FGUIManager.ins.createOrOpenPanel2(place, { showAni: enumWindowAniType.Scale });
    return;
  }
  const view = isForeign ? views.VQGuildWorldTip3 : tipOf(cell, event);
  if (!view) return;
  const args: TipArgs = [grid, cell, event];
  FGUIManager.ins.createOrOpenPanel2(view, { args, isCloseOther: false });
  // These two go to the middle of the screen by themselves.
  if (view !== views.VQGuildWorldTip9 && view !== views.VQGuildWorldTip10)
    game.FakePlaySLGMgr?.ins.showAboveTip(point);
}

/** What can be done there now. None for one that he cannot see. */
function ruinTipOf(event: MapEvent): UIInfo | undefined {
  const { ins } = VQGuildRuinHuntMgr;
  if (!ins.checkRuinEvtVis(event)) return undefined;
  if (event.xiezhuName !== DC.selfVo.username) return views.VQGuildRuinHuntTip4;
  if (event.isOver) return views.VQGuildRuinHuntTip2;
  const isOut = VQGuildSLGDataMgr.ins.getSelfUnionSLGUserData(event.guid) !== undefined;
  return isOut ? views.VQGuildRuinHuntTip3 : views.VQGuildRuinHuntTip1;
}

function tipOf({ type, key }: SLGGridData, event: MapEvent | undefined): UIInfo | undefined {
  if (type === Camp && key === DC.selfVo.username) return views.VQGuildWorldTip5;
  if (type === None || type === Camp) return views.VQGuildWorldTip1;
  if (type === Event && event && isRuin(event)) return ruinTipOf(event);
  if (type === SandWorm) return views.VQGuildWorldBossTeamInfo;
  if (type === Radar)
    return event?.type === unionSLGType.mowu ? views.VQGuildWorldTip6 : views.VQGuildWorldTip4;
  if (type !== Event || !event) return undefined;
  if (event.type === unionSLGType.xiezhu) return views.VQGuildWorldTip8;
  if (event.type === unionSLGType.ewaijiangli) return views.VQGuildWorldTip9;
  const isInMist = VQGuildWorldMonsterTbl.getCfg(event.cfgid)?.type === slgMonsterType.mowu;
  return event.type === unionSLGType.monster && isInMist
    ? views.VQGuildWorldTip10
    : views.VQGuildWorldTip2;
}
