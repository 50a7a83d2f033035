/** The records of commands. A number that names an object is the map's own unless it says "world-wide". */
import type { PointLike } from "../../../../../engine";
import type { ProsheticsCmdTypeEm, WorldObjectDirEm } from "../FakeWorldDefines";

export interface FakeBattleData {
  monsterId: number;
  /** The hits that the monster takes in a fight by fixed rounds. */
  goDieBehitCount: number;
  /** The cell of the room from which it runs up; 0: it stands at the command's place. */
  startTX: number;
  startTY: number;
  speed: number;
  hide?: boolean;
  shadowHide?: boolean;
  /** Attributes decide, and the hero can lose. */
  realFight?: boolean;
  headTopTitle?: number;
  stepLvType?: number;
  stepLv?: number;
  sneakAttack?: boolean;
  /** Written by the fight. */
  monsterObjId?: number;
  /** Runs once, after the big strike. */
  bigBDCB?: () => void;
  appearEff?: string | null;
  appearEffScale?: number;
  exploreUIEffChange?: number;
}

export interface RogueBattleData {
  monsterGroupId: number;
  /** Written by the fight. */
  monsterObjId?: number;
  /** Runs when the fight is decided, ahead of any defeat screen. */
  onEnd?: (isWin: boolean) => void;
}

export interface MoveCmdData {
  ownerOid?: number;
  action: string;
  speed: number;
  targetOid: number;
  polyline: PointLike[];
}

export interface JumpCmdData {
  /** World-wide. */
  ownerOid?: number;
  action: string;
  startAction: string;
  endAction: string;
  polyline: PointLike[];
}

export interface ShootCmdData {
  /** World-wide. */
  ownerOid?: number;
  targetOid: number;
  /** A member of `WorldObjectActionEm`; 0 is the plain attack. */
  actionType: number;
}

export interface ProsheticsCmdData {
  /** World-wide. */
  ownerOid?: number;
  targetOid: number;
  type: ProsheticsCmdTypeEm;
  speed: number;
}

export interface MainLevelCmdData {
  isPopBossAppearUI: boolean;
  teamChapterId: number;
  /** What the room's table puts here: the point's event and its main level. */
  eventId?: number;
  mainLevelId?: number;
}

export interface AltarData {
  /** What it does now and then while it waits. */
  actionsIdleSkillList: string[];
  actionDie: string;
  /** It goes once `actionDie` has played. */
  remove: boolean;
}

/** What the readers put into an object's record, by the key of the component that takes it. */
export interface ScriptData {
  altar?: AltarData;
  /** `index` counts its greetings. */
  areaEffect?: { index: number };
  claw?: object;
  rogueNewBoon?: { ids: number[]; canPickPick: boolean };

  actionCmd?: { ownerOid: number; action: string };
  altarAniExeCmd?: { pass: boolean; controlInfos: { targetOid: number; saintTime: number }[] };
  apertureControlCmd?: { scale: number };
  bossWantedCmd?: { monsterId: number; bossWantedId: number; type: number };
  /** Without `holds` the script goes on while the bubble shows. */
  bubbleFacilCmd?: { id: number; time: number; holds?: boolean };
  /** `pass`: the script does not wait for it. */
  cameraCmd?: { scale: number; time: number; resetToHero: boolean; pass: boolean };
  cameraShakeCmd?: {
    targetOid: number;
    cameraShake: number;
    cd: number;
    loop: number;
    stop: boolean;
  };
  changeSkinDirCmd?: { targetOid: number; dir: WorldObjectDirEm };
  chapterStartCmd?: object;
  dogHideCmd?: { hideHero: boolean; hide: boolean };
  dropPointCmd?: { type: number };
  fakeBattleCmd?: FakeBattleData;
  fakeRogueBattleCmd?: RogueBattleData;
  fakeRogueBossBattleCmd?: RogueBattleData;
  flashScreenCmd?: { startTime: number; maintainTime: number; endTime: number; color: string };
  itemShowCmd?: { id: number };
  jumpCmd?: JumpCmdData;
  LightLinkCmd?: {
    targetOids: number[];
    scale: number;
    alpha: number;
    remove: boolean;
    saintTime: number;
  };
  mainLevelCmd?: MainLevelCmdData;
  mainViewHideCmd?: { hide: boolean; interfaceHide: boolean };
  mainViewUIEffectCmd?: { cfgId: number };
  miniGamePipeCmd?: { type: number; param: number };
  moveCmd?: MoveCmdData;
  openUICmd?: { uiName: string; param: string; param2: string };
  playActionAndExeAltarCmd?: {
    targetOid: number;
    action: string;
    actionChat: string;
    autoNext: boolean;
  };
  prosheticsCmd?: ProsheticsCmdData;
  removeCmd?: { ownerOid: number };
  sendEventCmd?: { send: string; get: string; param: string };
  shootCmd?: ShootCmdData;
  soundPlayCmd?: { soundId: number; bgmId: number; stopBgm: boolean };
  storyCmd?: { dialogGroupId: number };
  teamFightCmd?: { index: number; mark: number };
  visibleCmd?: { ownerOid: number; hide: boolean };

  /** Its commands are left out once the hero has fallen. */
  needsHeroAlive?: boolean;
}

export type RecordOf<Key extends keyof ScriptData> = NonNullable<ScriptData[Key]>;
