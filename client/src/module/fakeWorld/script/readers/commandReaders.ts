/*
 * Turns the properties of map objects into command records on `comps`, which the caller owns and
 * the readers fill in place. Missing properties read as 0, "" or false, so a record has its fields
 * even when the map says nothing. Oids come in two forms: `addTargets` and `worldWideOwner`
 * combine them with the map index, while a `targetOid` inside a record stays as the map writes it.
 * Readers that name targets also append them to the shared list `comps.targetOids`, next to their
 * own record.
 */
import type { PointLike } from "../../../../../../engine";
import { Utils } from "../../../../utils/Utils";
import type { TiledObject } from "../../map/tiledMap";
import { FakeGuildChapterMgr } from "../../mgr/FakeGuildChapterMgr";
import { objects } from "../../scope";
import { addTargets, propertiesOf, type Reader } from "./properties";

/**
 * The highest number tried in the property names that `getControlData` reads.
 */
const MOST_CONTROLS = 98;

export const getMonsterData: Reader = (object, comps) => {
  const { num, flag } = propertiesOf(object);
  comps.fakeBattleCmd = {
    monsterId: num("monsterId"),
    goDieBehitCount: num("goDieBehitCount"),
    startTX: num("startTX"),
    startTY: num("startTY"),
    speed: num("speed"),
    hide: flag("hide"),
    shadowHide: flag("shadowHide"),
    realFight: flag("realFight"),
    headTopTitle: num("monsterLogo"),
    stepLvType: 1,
    stepLv: num("monsterLogoLevel"),
  };
};

export const getPlayerShootData: Reader = (object, comps) => {
  const { num } = propertiesOf(object);
  const targetOid = num("targetOid");
  // The record keeps the plain `targetOid`, whereas the owner is already bound to this map. If no
  // owner is named, the field is left out altogether, not set to 0.
  comps.shootCmd = { ...worldWideOwner(object), targetOid, actionType: num("actionType") };
  addTargets(object, comps, [targetOid]);
};

export const getPlayerClawData: Reader = (object, comps) => {
  const { num } = propertiesOf(object);
  const targetOid = num("targetOid");
  const swing = { targetOid, type: num("type"), speed: num("speed") };
  comps.prosheticsCmd = { ...worldWideOwner(object), ...swing };
  addTargets(object, comps, [targetOid]);
};

export const getPlayerMoveData: Reader = (object, comps, path) => {
  const { num, text } = propertiesOf(object);
  // Unlike in the shoot, claw and jump readers, the owner's oid stays as the map writes it here.
  const ownerOid = num("ownerOid");
  comps.moveCmd = {
    ...(ownerOid && { ownerOid }),
    action: text("action"),
    speed: num("speed"),
    targetOid: num("targetOid"),
    polyline: copyOf(path),
  };
  // A target of 0 is dropped by `addTargets`, though `moveCmd` still holds the 0.
  addTargets(object, comps, [num("targetOid")]);
};

export const getPlayerJumpData: Reader = (object, comps, path) => {
  const { text } = propertiesOf(object);
  comps.jumpCmd = {
    ...worldWideOwner(object),
    action: text("action"),
    startAction: text("startAction"),
    endAction: text("endAction"),
    polyline: copyOf(path),
  };
};

export const getMainLevelData: Reader = (object, comps) => {
  const { num, flag } = propertiesOf(object);
  comps.mainLevelCmd = {
    isPopBossAppearUI: flag("bossUiTrigger"),
    teamChapterId: num("teamChapterId"),
  };
};

export const getControlData: Reader = (object, comps) => {
  const { flag, list } = propertiesOf(object);
  const controlInfos = [];
  // The properties are numbered from 1 without a gap, since the first empty one ends the list.
  // With numbers 1, 2 and 4 filled, the fourth is not read.
  for (let i = 1; i <= MOST_CONTROLS; i++) {
    // One property holds a pair: ["12", "500"] becomes target 12 with a `saintTime` of 500. If
    // just one half is given the entry still counts, and the other half becomes 0, because
    // `Number("")` is 0.
    const [oid = "", time = ""] = list(`targetOidAndSaintTime${i}`);
    if (!oid && !time) break;
    controlInfos.push({ targetOid: Number(oid), saintTime: Number(time) });
  }
  comps.altarAniExeCmd = { pass: flag("pass"), controlInfos };
  // Entries with target 0 stay in `controlInfos` but are not noted as targets.
  addTargets(
    object,
    comps,
    controlInfos.map(({ targetOid }) => targetOid),
  );
};

export const getPlayerActionData: Reader = (object, comps) => {
  const { num, text, flag } = propertiesOf(object);
  comps.playActionAndExeAltarCmd = {
    targetOid: num("targetOid"),
    action: text("action"),
    actionChat: text("actionChat"),
    autoNext: flag("autoNext"),
  };
  addTargets(object, comps, [num("targetOid")]);
};

export const getSomeActionData: Reader = (object, comps) => {
  const { num, text } = propertiesOf(object);
  // The map's `targetOid` becomes the owner in the record: the one named is the one who acts. It
  // is noted as a target as well.
  comps.actionCmd = { ownerOid: num("targetOid"), action: text("action") };
  addTargets(object, comps, [num("targetOid")]);
};

export const getCameraData: Reader = (object, comps) => {
  const { num, flag } = propertiesOf(object);
  comps.cameraCmd = {
    scale: num("scale"),
    time: num("time"),
    resetToHero: flag("resetToHero"),
    pass: flag("pass"),
  };
};

export const getMainViewHideData: Reader = (object, comps) => {
  const { flag } = propertiesOf(object);
  comps.mainViewHideCmd = { hide: flag("hide"), interfaceHide: flag("interfaceHide") };
};

export const getCameraShakeData: Reader = (object, comps) => {
  const { num, flag } = propertiesOf(object);
  comps.cameraShakeCmd = {
    targetOid: num("targetOid"),
    cameraShake: num("cameraShake"),
    cd: num("cd"),
    loop: num("loop"),
    stop: flag("stop"),
  };
};

export const getMiniGameData: Reader = (object, comps) => {
  const { num } = propertiesOf(object);
  comps.miniGamePipeCmd = { type: num("type"), param: num("param") };
};

/** In a dance or a loop a bubble is the scene; on the way the hero talks as he walks. */
export const getBubbleFacilData: Reader = (object, comps) => {
  const { num } = propertiesOf(object);
  const holds = num("dance") > 0 || num("loop") > 0;
  // The numbers of `dance` and `loop` are not passed on; either of them above 0 merely sets
  // `holds`.
  comps.bubbleFacilCmd = { id: num("id"), time: num("time"), holds };
};

export const getOpenUIData: Reader = (object, comps) => {
  const { text } = propertiesOf(object);
  comps.openUICmd = { uiName: text("uiName"), param: text("param"), param2: text("param2") };
};

export const getSendEventData: Reader = (object, comps) => {
  const { text } = propertiesOf(object);
  comps.sendEventCmd = { send: text("send"), get: text("get"), param: text("param") };
};

export const getFlashScreenData: Reader = (object, comps) => {
  const { num, text } = propertiesOf(object);
  comps.flashScreenCmd = {
    startTime: num("startTime"),
    maintainTime: num("maintainTime"),
    endTime: num("endTime"),
    color: text("color"),
  };
};

export const getSoundPlayData: Reader = (object, comps) => {
  const { num, flag } = propertiesOf(object);
  // The property names differ from the fields here: `playBgm` on the map fills `bgmId`.
  comps.soundPlayCmd = { soundId: num("soundId"), bgmId: num("playBgm"), stopBgm: flag("stopBgm") };
};

export const getChangeSkinDirData: Reader = (object, comps) => {
  const { num } = propertiesOf(object);
  comps.changeSkinDirCmd = { targetOid: num("targetOid"), dir: num("dir") };
};

export const getLightLinkData: Reader = (object, comps) => {
  const { num, flag, list } = propertiesOf(object);
  // One list serves both the record and `addTargets`. The record keeps zeros and plain oids, while
  // `addTargets` works on a filtered copy.
  const targetOids = list("targetOids").map(Number);
  comps.LightLinkCmd = {
    targetOids,
    scale: num("scale") || 1,
    alpha: num("alpha") || 1,
    remove: flag("remove"),
    saintTime: num("saintTime"),
  };
  addTargets(object, comps, targetOids);
};

export const getBossWantedData: Reader = (object, comps) => {
  // The monster is picked by the count held at the moment of reading, so the order in which
  // objects are read matters. Without chapter data, or with a count past the end of the list, no
  // command is made.
  const monsterId = FakeGuildChapterMgr.chapterData?.showMonsters?.[objects()._rogueMonsterCount];
  if (!monsterId) return;
  const { bossWantedId } = FakeGuildChapterMgr;
  comps.bossWantedCmd = { monsterId, bossWantedId, type: propertiesOf(object).num("type") };
};

export const getTeamFightData: Reader = (object, comps) => {
  const { num } = propertiesOf(object);
  comps.teamFightCmd = { index: num("index"), mark: num("mark") };
};

export const getApertureData: Reader = (object, comps) => {
  comps.apertureControlCmd = { scale: propertiesOf(object).num("scale") };
};

export const getChapterStartData: Reader = (_object, comps) => {
  // There is nothing to read from the map; the presence of the empty record is all this reader
  // conveys.
  comps.chapterStartCmd = {};
};

export const getDogHideData: Reader = (object, comps) => {
  const { flag } = propertiesOf(object);
  comps.dogHideCmd = { hideHero: flag("hideHero"), hide: flag("hide") };
};

export const getDropPointData: Reader = (object, comps) => {
  comps.dropPointCmd = { type: propertiesOf(object).num("type") };
};

export const getItemShowData: Reader = (object, comps) => {
  comps.itemShowCmd = { id: propertiesOf(object).num("id") };
};

export const getRemoveData: Reader = (object, comps) => {
  comps.removeCmd = { ownerOid: propertiesOf(object).num("ownerOid") };
};

export const getVisibleData: Reader = (object, comps) => {
  const { num, flag } = propertiesOf(object);
  comps.visibleCmd = { ownerOid: num("ownerOid"), hide: flag("hide") };
};

/**
 * Meant to be spread into a record. An oid of 0 gives an empty object, so that `ownerOid` is
 * absent, and any other is combined with the object's map index.
 */
function worldWideOwner(object: TiledObject): { ownerOid?: number } {
  const oid = propertiesOf(object).num("ownerOid");
  return oid ? { ownerOid: Utils.resetOidByMapIndex(object.mapIndex, oid) } : {};
}

/**
 * Makes new points, so that a command changing its polyline leaves the caller's path as it was.
 */
function copyOf(path: readonly PointLike[]): PointLike[] {
  return path.map(({ x, y }) => ({ x, y }));
}
