/*
 * Links the kinds of map objects to the functions that read them. A caller looks up a kind in
 * `readers` and calls the result with the object, its record and its path; an unknown kind yields
 * undefined, which the type makes the caller handle. The keys are words from the map data, not
 * names from the code, so `LightLink` and the others must keep their exact spelling even if a
 * reader is renamed.
 */
import * as command from "./commandReaders";
import type { Reader } from "./properties";
import * as rogue from "./rogueReaders";
import * as scenery from "./sceneryReaders";

/**
 * Makes a reader for a kind that is a plain area. These kinds share one function and differ in the
 * word passed to it, so `area("step")` and `area("heroBorn")` both fill `comps.area`. The path is
 * not used.
 */
const area =
  (type: string): Reader =>
  (object, comps) => {
    comps.area = scenery.getAreaDataByType(object, type);
  };

/** The reader of each kind of map object: the word behind "WorldObject_". Any other kind is not made. */
export const readers: Record<string, Reader | undefined> = {
  action: command.getSomeActionData,
  altar: scenery.getAltarData,
  altarAniExe: command.getControlData,
  apertureControl: command.getApertureData,
  area: area("area"),
  areaEffect: scenery.getAreaEffectData,
  bossBorn: area("bossBorn"),
  bossWanted: command.getBossWantedData,
  bubbleFacil: command.getBubbleFacilData,
  camera: command.getCameraData,
  cameraShake: command.getCameraShakeData,
  changeSkinDir: command.getChangeSkinDirData,
  chapterStart: command.getChapterStartData,
  dogHide: command.getDogHideData,
  dropPoint: command.getDropPointData,
  effect: scenery.getEffectData,
  fakeRogueBattle: rogue.fakeRogueBattle,
  fakeRogueBossBattle: rogue.fakeRogueBossBattle,
  flashScreen: command.getFlashScreenData,
  heroBorn: area("heroBorn"),
  itemShow: command.getItemShowData,
  jump: command.getPlayerJumpData,
  LightLink: command.getLightLinkData,
  mainLevel: command.getMainLevelData,
  mainViewHide: command.getMainViewHideData,
  miniGamePipe: command.getMiniGameData,
  monster: command.getMonsterData,
  move: command.getPlayerMoveData,
  openUI: command.getOpenUIData,
  playActionAndExeAltar: command.getPlayerActionData,
  proshetics: command.getPlayerClawData,
  remove: command.getRemoveData,
  rogueAltar: rogue.rogueAltar,
  rogueBoon: rogue.rogueBoon,
  rogueDoor: rogue.rogueDoor,
  rogueNewBoon: rogue.rogueNewBoon,
  roguePort: rogue.roguePort,
  rogueRecover: rogue.rogueRecover,
  rogueTrap: scenery.getRogueTrapData,
  sendEvent: command.getSendEventData,
  shoot: command.getPlayerShootData,
  soundPlay: command.getSoundPlayData,
  step: area("step"),
  teamFight: command.getTeamFightData,
  visible: command.getVisibleData,
};
