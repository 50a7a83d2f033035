/** The big world's lands, side lines and idols, as client and server both judge them. */
import { ExploreEventType } from "../../../message/enums";
import type { ExploreMapInfo } from "../../../message/game/ExploreMapMsg";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  furthestExploreEvent,
  type ItemKey,
  type ItemPair,
  UpgradeconditionTbl,
  VQExploreChapterBoxTbl,
  VQExploreEventSpecialTbl,
  VQExploreSideEventFightTbl,
  VQExploreSideEventItemTbl,
  VQExploreSideEventMinigameTbl,
  VQExploreSideEventPetTbl,
  VQExploreSideEventRoomTbl,
  VQExploreSideEventTbl,
  VQGodIdleRewardTbl,
  VQIdleSideLvTbl,
  VQPetTbl,
} from "../../tbl";

const { SpecialItem, Shop, Dixue, MonsterReward, Minigame, Fight, Room } = ExploreEventType;

/** A dungeon's points are numbered after its side line: side line × 1000 + point. */
const POINTS_A_LINE = 1000;
/** `VQExploreSideEventItem.type` of an offering to an idol. */
const OFFERING = 1;
/** What another player brings to an element contest for each of his titles. */
const ELEMENT_A_TITLE = 3;
export const MOST_HELPERS = 3;

export enum ExploreEvtStateEm {
  None,
  Active,
  Finish,
}

/** The order of every list of lands. */
export const byLandId = (a: number, b: number): number => a - b;

export function reachedLands(ud: UserDataGS2C): number[] {
  return ud.exploreMapUserData.exploreMapList.map((land) => land.exploreMapId).sort(byLandId);
}

export function landOf(ud: UserDataGS2C, mapId: number): ExploreMapInfo | undefined {
  return ud.exploreMapUserData.exploreMapList.find((land) => land.exploreMapId === mapId);
}

/** Its last boss is beaten. */
export function lampBurns(ud: UserDataGS2C, mapId: number): boolean {
  return furthestExploreEvent(ud) >= (VQExploreChapterBoxTbl.getCfg(mapId)?.eventId ?? Infinity);
}

export function stateOf(land: ExploreMapInfo | undefined, id: number): ExploreEvtStateEm {
  if (land?.subLineFinishArr.includes(id)) return ExploreEvtStateEm.Finish;
  const isActive = land?.subLineArr.some((line) => line.subLineId === id);
  return isActive ? ExploreEvtStateEm.Active : ExploreEvtStateEm.None;
}

export function sideLinesOf(mapId: number): VQExploreSideEventTbl[] {
  return VQExploreSideEventTbl.rows.filter((row) => row.geologyId === mapId);
}

/** A stall, a crack and a notice board stay for good. */
export function isLasting({ exploreSideType }: VQExploreSideEventTbl): boolean {
  return [Shop, Dixue, MonsterReward].includes(exploreSideType);
}

/** A point for each side line that can be finished. */
export function fullScore(mapId: number): number {
  return sideLinesOf(mapId).filter((row) => !isLasting(row)).length;
}

export function itemRowOf(line: VQExploreSideEventTbl): VQExploreSideEventItemTbl | undefined {
  if (line.exploreSideType !== SpecialItem) return undefined;
  return VQExploreSideEventItemTbl.getCfg(line.exploreSideEventId);
}

export function isOffering(line: VQExploreSideEventTbl): boolean {
  return itemRowOf(line)?.type === OFFERING;
}

/** What its end pays; the other kinds raise idling, or pay as they are played. */
export function rewardOf(line: VQExploreSideEventTbl): ItemPair[] {
  const sheets: Record<number, { getCfg(id: number): { reward: ItemPair[] } | undefined }> = {
    [SpecialItem]: VQExploreSideEventItemTbl,
    [Minigame]: VQExploreSideEventMinigameTbl,
    [Fight]: VQExploreSideEventFightTbl,
    [Room]: VQExploreSideEventRoomTbl,
  };
  if (!(line.exploreSideType in sheets)) return [];
  return sheets[line.exploreSideType].getCfg(line.exploreSideEventId)?.reward ?? [];
}

/** What a finished line adds to idling for good: [item, hundredths of a per cent]. */
export function idleGainsOf(line: VQExploreSideEventTbl): ItemPair[] {
  return [...(line.idleSideLvUp ?? []), ...(line.idleSideLvUp2 ?? [])];
}

/** What all finished side lines and woken idols add to the idle output of an item, in ten-thousandths. */
export function idleBonusOf(ud: UserDataGS2C, item: ItemKey): number {
  return ud.exploreMapUserData.exploreMapList
    .flatMap(({ exploreMapId, subLineFinishArr }) => [
      ...subLineFinishArr
        .flatMap((id) => VQExploreSideEventTbl.getCfg(id) ?? [])
        .flatMap(idleGainsOf),
      ...UpgradeconditionTbl.getSideArr(ud, exploreMapId)
        .flatMap((id) => VQIdleSideLvTbl.getCfg(id) ?? [])
        .flatMap((idol) => [...(idol.rewardUp ?? []), ...(idol.rewardUp2 ?? [])]),
    ])
    .reduce((sum, [key, gain]) => sum + (String(key) === String(item) ? gain : 0), 0);
}

export function dungeonPoints(subLineId: number): VQExploreEventSpecialTbl[] {
  return VQExploreEventSpecialTbl.rows.filter(
    ({ id }) => Math.floor(id / POINTS_A_LINE) === subLineId,
  );
}

export function idolProgress(ud: UserDataGS2C, mapId: number): [reached: number, total: number] {
  const total = VQIdleSideLvTbl.rows.filter((idol) => idol.geologyId === mapId).length;
  return [UpgradeconditionTbl.getSideArr(ud, mapId).length, total];
}

/** The land's next reward for its share of idols, once that share is reached. */
export function dueIdolReward(ud: UserDataGS2C, mapId: number) {
  const row = VQGodIdleRewardTbl.rows.find((one) => one.mapId === mapId);
  const step = landOf(ud, mapId)?.godidleRewardProgress ?? 0;
  const gear = row?.rewardGear.at(step);
  const [reached, total] = idolProgress(ud, mapId);
  if (!row || gear === undefined || reached === 0 || reached * 100 < gear * total) return undefined;
  return { row, reward: [row.reward1, row.reward2, row.reward3, row.reward4][step] };
}

/** The pets that a pet side line takes: of its breed, and good enough. The least comes first. */
export function wantedPets(line: VQExploreSideEventTbl): VQPetTbl[] {
  const [breed, quality = 0] =
    VQExploreSideEventPetTbl.getCfg(line.exploreSideEventId)?.condition ?? [];
  return VQPetTbl.rows
    .filter((pet) => pet.breed === breed && pet.quality >= quality)
    .sort((a, b) => a.quality - b.quality);
}

/** The row id of an own pet that the side line takes. */
export function fittingPet(ud: UserDataGS2C, line: VQExploreSideEventTbl): number | undefined {
  const wanted = wantedPets(line);
  return [
    ...ud.bagData.deputyBagData.deputyArr,
    ...ud.deputyData.deputyPosArr.map((pos) => pos.deputy),
  ]
    .map((pet) => pet.cfgId)
    .find((id) => wanted.some((pet) => pet.id === id));
}

export function ownsArtifact(ud: UserDataGS2C, id: number): boolean {
  return id in ud.vq_artifact.artifactArr;
}

/** What stands for a companion of the story among the user names of an element contest. */
export const npcHelperName = (id: number): string => `npc:${id}`;

export const elementValueOf = ({ cLv }: { cLv: number }): number => cLv * ELEMENT_A_TITLE;
