/*
 * Models the messages and nested records through which the client and a scene run by the server
 * exchange moves, buffs, members, revivals and picked-up boxes. Many of them extend
 * `SceneBaseC2GS` to share its three scene fields. A `DES` declared in a subclass replaces the
 * inherited one, so a class lists its own fields first and then spreads its parent's list where
 * those fields must travel too. `SceneMsg` at the end ties each class to its record id.
 */
import { enumPlayType } from "../enums";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  INT32,
  MessageBase,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
} from "../messageBase";
import type { RecordIds } from "../messageBase";
import { OtherDataGS2C } from "./OtherDataGS2C";

/** The base of the requests inside a scene that the server runs. */
export class SceneBaseC2GS extends MessageBase {
  /**
   * These rows reach every subclass that spreads this list or declares none of its own. A row
   * added here therefore changes the layout of all those messages at once, and `DeputyDieGS2C`,
   * which spreads the list without extending this class, needs the matching field declared by
   * hand.
   */
  static override DES = fields(() => [
    ["curPt", UINT16],
    ["portId", UINT32],
    ["kf_username", STRING],
  ]);

  curPt = enumPlayType.def;
  portId = 0;
  kf_username = "";
}

export class SetTargetMsg extends SceneBaseC2GS {
  static override DES = fields(() => [
    ["username", STRING],
    ["tarUsername", STRING],
    ...SceneBaseC2GS.DES,
  ]);

  username = "";
  tarUsername = "";
}

export class MoveC2GS extends SceneBaseC2GS {
  /**
   * `MoveGS2C` spreads this list in turn, so a row added here also enters the server's answer,
   * where the field itself is inherited.
   */
  static override DES = fields(() => [["tarX", INT32], ["tarY", INT32], ...SceneBaseC2GS.DES]);

  tarX = 0;
  tarY = 0;
}

export class MoveGS2C extends MoveC2GS {
  /**
   * Two levels of spreading give the order `username`, `tarUsername`, `px`, `py`, `arriveTime`,
   * then `tarX`, `tarY`, then `curPt`, `portId`, `kf_username`. The member's present place and its
   * target thus arrive together.
   */
  static override DES = fields(() => [
    ["username", STRING],
    ["tarUsername", STRING],
    ["px", INT32],
    ["py", INT32],
    ["arriveTime", INT32],
    ...MoveC2GS.DES,
  ]);

  username = "";
  tarUsername = "";
  /** Where the member is now. */
  px = 0;
  py = 0;
  /** 0 for none. */
  arriveTime = 0;
}

export class ServerMoveGS2C extends MessageBase {
  /**
   * Unlike `MoveGS2C`, this carries a place but no target and no arrival time, and of the scene's
   * fields only `kf_username`.
   */
  static override DES = fields(() => [
    ["username", STRING],
    ["px", INT32],
    ["py", INT32],
    ["kf_username", STRING],
  ]);

  username = "";
  px = 0;
  py = 0;
  kf_username = "";
}

export class BuffIdList extends MessageBase {
  static override DES = fields(() => [
    ["uuid_list", ARRAY, [UINT32]],
    ["kf_username", STRING],
  ]);

  uuid_list: number[] = [];
  kf_username = "";
}

/** The scene's fields do not travel with the buff records. */
export class DelBuffGS2C extends SceneBaseC2GS {
  /**
   * Leaving out the spread of `SceneBaseC2GS.DES` is what keeps the scene's fields off the wire.
   * They still exist on the object through inheritance, but hold their defaults unless something
   * else sets them.
   */
  static override DES = fields(() => [
    ["username", STRING],
    ["deputyId", ARRAY, [UINT16]],
    ["buffId", UINT16],
    ["uuid", UINT32],
  ]);

  username = "";
  /** Below 100 a slot of the main unit, 100 to 199 a skill of the first deputy. */
  deputyId: number[] = [];
  buffId = 0;
  uuid = 0;
}

export class AddBuffGS2C extends DelBuffGS2C {
  /**
   * Spreading `DelBuffGS2C.DES` brings in `username`, `deputyId`, `buffId` and `uuid` only, so the
   * scene's fields stay out here as well.
   */
  static override DES = fields(() => [
    ["fireTime", UINT32],
    ["buffTotal", ARRAY, [INT32]],
    ...DelBuffGS2C.DES,
  ]);

  fireTime = 0;
  /** What a buff that keeps adding has added so far, by kind. */
  buffTotal: number[] = [];
}

export class UpdateBuffGS2C extends DelBuffGS2C {
  static override DES = fields(() => [
    ["tarHPC", UINT32],
    ["tarHPD", UINT32],
    ["buffVal", ARRAY, [INT32]],
    ...DelBuffGS2C.DES,
  ]);

  /** The holder's hit points. */
  tarHPC = 0;
  /** The holder's shield points. */
  tarHPD = 0;
  buffVal: number[] = [];
}

export class BuffGS2C extends MessageBase {
  /**
   * `kf_username` is a number in this record, in the list as in the field below, so code that
   * handles the string of the other records cannot be reused for it.
   */
  static override DES = fields(() => [
    ["buffId", UINT16],
    ["fireTime", UINT32],
    ["uuid", UINT32],
    ["kf_username", UINT32],
  ]);

  buffId = 0;
  fireTime = 0;
  uuid = 0;
  kf_username = 0;
}

export class BaseSceneUser extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT32],
    ["username", STRING],
    ["px", UINT32],
    ["py", UINT32],
    ["kf_username", STRING],
  ]);

  type = 0;
  cfgId = 0;
  username = "";
  px = 0;
  py = 0;
  kf_username = "";
}

/** A member's live state. */
export class SceneUserDataGS2C extends BaseSceneUser {
  static override DES = fields(() => [
    ["HPC", UINT32],
    ["HPD", UINT32],
    ["tarUsername", STRING],
    ["buffArr", ARRAY, [CLASS, BuffGS2C]],
    ...BaseSceneUser.DES,
  ]);

  /** Hit points. */
  HPC = 0;
  /** Shield points. */
  HPD = 0;
  tarUsername = "";
  buffArr: BuffGS2C[] = [];
}

export class UISceneUserData extends BaseSceneUser {
  static override DES = fields(() => [
    ["nickname", STRING],
    ["nextRebrithTime", UINT32],
    ...BaseSceneUser.DES,
  ]);

  nickname = "";
  nextRebrithTime = 0;
}

/** Asks for the scene's members. */
export class UISceneUserC2GS extends SceneBaseC2GS {}

export class UISceneUserGS2C extends UISceneUserC2GS {
  /**
   * The parent declares no list of its own, so spreading `SceneBaseC2GS.DES` gives the same rows
   * as spreading the parent's would.
   */
  static override DES = fields(() => [
    ["arr", ARRAY, [CLASS, UISceneUserData]],
    ...SceneBaseC2GS.DES,
  ]);
  static override CLEARED = ["arr"];

  arr: UISceneUserData[] = [];
}

/** Asks for revival. */
export class RebrithC2GS extends SceneBaseC2GS {
  /**
   * `ExitSceneGS2C` spreads this list without extending this class. A row added here also enters
   * that message and needs a field declared there.
   */
  static override DES = fields(() => [["useGold", UINT8], ...SceneBaseC2GS.DES]);

  useGold = 0;
}

export class RebrithGS2C extends SceneBaseC2GS {
  static override DES = fields(() => [
    ["otherData", CLASS, OtherDataGS2C],
    ["inSceneData", CLASS, SceneUserDataGS2C],
    ...SceneBaseC2GS.DES,
  ]);

  /**
   * Both parts start as undefined, not as empty records, so a reader has to check for them before
   * use.
   */
  otherData: OtherDataGS2C | undefined;
  inSceneData: SceneUserDataGS2C | undefined;

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    // The nested records are cleared while they can still be reached, and the references are
    // dropped last; the other way round, the optional calls would silently do nothing. Both get
    // false whatever `isResetDic` is, since only the call to super passes it on. Code that kept a
    // reference to either part holds an object that has been cleared.
    this.otherData?.clear(false);
    this.inSceneData?.clear(false);
    this.otherData = this.inSceneData = undefined;
  }
}

/** `kf_username` travels twice, and the second stays. */
export class DeputyDieGS2C extends MessageBase {
  /**
   * The order is `username`, `deputyIdx`, `kf_username`, `curPt`, `portId`, `kf_username`.
   * Removing either copy of the repeated row would change the layout of the record.
   */
  static override DES = fields(() => [
    ["username", STRING],
    ["deputyIdx", UINT32],
    ["kf_username", STRING],
    ...SceneBaseC2GS.DES,
  ]);

  username = "";
  deputyIdx = 0;
  kf_username = "";
  curPt = enumPlayType.def;
  portId = 0;
}

export class ExitSceneC2GS extends SceneBaseC2GS {}

export class ExitSceneGS2C extends ExitSceneC2GS {
  /**
   * The rows come from `RebrithC2GS`, not from the parent, so `useGold` travels between `username`
   * and the scene's fields. The parent has no such field, which is why it is declared below.
   */
  static override DES = fields(() => [["username", STRING], ...RebrithC2GS.DES]);

  username = "";
  useGold = 0;
}

export class BossOwnerChangeGS2C extends MessageBase {
  static override DES = fields(() => [
    ["newowner", STRING],
    ["kf_username", STRING],
  ]);

  newowner = "";
  kf_username = "";

  /** The relay field outlives a clear. */
  override clearSNB(): void {
    // There is no call to super, so this replaces the inherited method. A field added to this
    // class is not reset here unless it is named.
    this.newowner = "";
  }
}

export class PickBoxC2GS extends MessageBase {
  static override DES = fields(() => [
    ["username", STRING],
    ["kf_username", STRING],
  ]);

  username = "";
  kf_username = "";
}

/** The boxes picked up in the fight, in two parallel lists. */
export class SceneBoxUpdateGS2C extends MessageBase {
  static override DES = fields(() => [
    ["monCfgId", ARRAY, [UINT32]],
    ["count", ARRAY, [UINT32]],
    ["kf_username", STRING],
  ]);

  /**
   * Entry i of one list belongs to entry i of the other: with `monCfgId` [7, 9] and `count` [2, 1]
   * there are two boxes of 7 and one of 9. Sorting or filtering one list alone breaks the pairs.
   */
  monCfgId: number[] = [];
  count: number[] = [];
  kf_username = "";
}

export class UseSceneBoxC2GS extends MessageBase {
  static override DES = fields(() => [
    ["monCfgId", INT32],
    ["kf_username", STRING],
  ]);

  monCfgId = 0;
  kf_username = "";
}

export class SkillGoHomeGS2C extends MessageBase {
  static override DES = fields(() => [
    ["isInit", BOOLEAN],
    ["lastGoHomeTime", INT32],
    ["posx", INT32],
    ["posy", INT32],
    ["username", STRING],
    ["kf_username", STRING],
  ]);

  /** The state at the start: nobody moves. */
  isInit = false;
  /** From when the skill can be used again. */
  lastGoHomeTime = 0;
  posx = 0;
  posy = 0;
  username = "";
  kf_username = "";
}

/**
 * `UISceneUserC2GS` and `ExitSceneC2GS` have exactly the rows of `SceneBaseC2GS`, so their
 * contents cannot tell them apart; the ids 2514, 2519 and 2501 do.
 */
export const SceneMsg: RecordIds = {
  2501: SceneBaseC2GS,
  2502: SetTargetMsg,
  2503: MoveC2GS,
  2504: MoveGS2C,
  2505: ServerMoveGS2C,
  2506: BuffIdList,
  2507: DelBuffGS2C,
  2508: AddBuffGS2C,
  2509: UpdateBuffGS2C,
  2510: BuffGS2C,
  2511: BaseSceneUser,
  2512: SceneUserDataGS2C,
  2513: UISceneUserData,
  2514: UISceneUserC2GS,
  2515: UISceneUserGS2C,
  2516: RebrithC2GS,
  2517: RebrithGS2C,
  2518: DeputyDieGS2C,
  2519: ExitSceneC2GS,
  2520: ExitSceneGS2C,
  2521: BossOwnerChangeGS2C,
  2522: PickBoxC2GS,
  2523: SceneBoxUpdateGS2C,
  2524: UseSceneBoxC2GS,
  2525: SkillGoHomeGS2C,
};
