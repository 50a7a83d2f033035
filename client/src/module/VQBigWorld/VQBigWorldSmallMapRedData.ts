/*
 * Works out which red dots the land map shows, and keeps the ids of the side lines the player has
 * already seen. The small functions each answer for one line or one map; the class asks them for
 * the reached lands and writes every answer to a red dot key. Seen ids live in the custom data,
 * and adding one raises an event that stands among the class's triggers.
 */
import {
  CustomIndexEm,
  CustomKey,
  ExploreEventType,
  FunctionOpenType,
} from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  VQExploreSideEventArtifactTbl,
  VQExploreSideEventPowerTbl,
  type VQExploreSideEventTbl,
} from "../../tbl";
import { VQDifengCtr } from "../VQDifeng/VQDifengCtr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { dueIdolReward, fittingPet, itemRowOf, ownsArtifact, reachedLands } from "./rules";
import { VQBigWorldMapMgr } from "./VQBigWorldMapMgr";

export const SEEN_EVENTS = [CustomIndexEm.VQBigMap, CustomKey.VQBigMapNodeEventId] as const;

export const seenEvents = (): number[] => DC.getCustomData<number[]>(...SEEN_EVENTS) ?? [];

export function markSeen(subLineId: number): void {
  // A known id ends here, so it isn't stored twice and raises no event.
  if (seenEvents().includes(subLineId)) return;
  DC.setCustomData(...SEEN_EVENTS, [...seenEvents(), subLineId]);
  E.ins.event(EventName.VQ_BIG_WORLD_SMALL_NEW_EVENT);
}

export function hasUnseenEvents(mapId: number): boolean {
  const seen = seenEvents();
  return VQBigWorldMapMgr.ins.getActiveEvts(mapId).some(({ id }) => !seen.includes(id));
}

/** The player has what the side line waits for: its items, its antique, its pet, or the power. */
export function isReady(line: VQExploreSideEventTbl): boolean {
  const { exploreSideType: kind, exploreSideEventId: id } = line;
  if (kind === ExploreEventType.Artifact)
    return ownsArtifact(DC.selfVo, VQExploreSideEventArtifactTbl.getCfg(id)?.condition ?? 0);
  // With no power row the demand is Infinity, which no combat power reaches, so the line stays
  // unready.
  if (kind === ExploreEventType.Power)
    return DC.selfVo.combatPower >= (VQExploreSideEventPowerTbl.getCfg(id)?.condition ?? Infinity);
  if (kind === ExploreEventType.Pet) return fittingPet(DC.selfVo, line) !== undefined;
  // The remaining kinds are judged by their item costs. An empty cost list counts as ready, since
  // every holds for an empty array; a line without a row does not.
  return itemRowOf(line)?.cost.every(([key, count]) => DC.getItemCostNum(key) >= count) ?? false;
}

/** Its crack owes a chest, or has a full spring. */
export const crackCalls = ({ exploreSideType, geologyId }: VQExploreSideEventTbl): boolean =>
  exploreSideType === ExploreEventType.Dixue && VQDifengCtr.ins.calls(geologyId);

export function hasReadyEvents(mapId: number): boolean {
  return VQBigWorldMapMgr.ins.getActiveEvts(mapId).some(isReady);
}

/** Side lines that are new, wait for nothing more, owe a chest or have a full spring, and the idols' rewards of each land. */
export class VQBigWorldSmallMapRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.ExploreLand;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_COLLECTION_TALENT_UP,
    EventName.CHANGEITEM_COUNT,
    EventName.UPDATE_BAG,
    EventName.STOCK_CHANGED,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.VQ_BIG_WORLD_SMALL_NEW_EVENT,
    EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE,
    EventName.VQ_DIFENG_DATA_CHANGE,
    EventName.VQ_HANGUP_TIME_CHANGED, // a spring fills up by the clock alone
  ];

  override addEvent(): void {
    super.addEvent();
    // These call realRefresh directly instead of going through triggers.
    for (const event of [
      EventName.VQ_BIG_WORLD_IDOL_GET_REWARD,
      EventName.VQ_TURNTABLE2,
      EventName.VQ_BIG_WORLD_MAP_EVT_FINISH,
      EventName.VQ_BIG_WORLD_GODIDLE_PROGRESS_GET_REWARD,
    ])
      E.ins.on(event, this, this.realRefresh);
  }

  override realRefresh(): void {
    const lands = reachedLands(DC.selfVo);
    const hasIdols = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.WorldIdol);
    this.setCount(VQReddotConst.bigWorldSmallMapNew, lands.some(hasUnseenEvents));
    this.setCount(VQReddotConst.bigWorldSmallMapDeliver, lands.some(hasReadyEvents));
    this.setCount(
      VQReddotConst.bigWorldSmallMapChest,
      lands.some((land) => VQDifengCtr.ins.calls(land)),
    );
    // Each land has a key of its own that ends in its id, as ".1" for land 1. The count is written
    // when nothing is due as well, so that a dot lit earlier goes out; while the idols are closed
    // it is false whatever the gifts.
    for (const land of lands) {
      const gifts = VQBigWorldMapMgr.ins.getCanGetRewardIdNumByMapId(land);
      const isDue = gifts > 0 || dueIdolReward(DC.selfVo, land) !== undefined;
      this.setCount(`${VQReddotConst.bigWorldSmallMapGod}.${land}`, hasIdols && isDue);
    }
  }
}
