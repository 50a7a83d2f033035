/*
 * Declares the records for entering a fight, reporting how it ended and loading the cast of a
 * cut-scene fight. The records for fights that the client computes extend the ordinary join pair
 * and add the wave. There the control passes to the client: it gets both sides in `userList`,
 * reports with `NewFightEndC2GS`, and `NewFightEndGS2C` brings the outcome and the items.
 */
import { ARRAY, BOOLEAN, CLASS, MessageBase, STRING, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";
import { OtherDataGS2C } from "./OtherDataGS2C";
import { SceneUserDataGS2C } from "./SceneMsg";

export class JoinSceneC2GS extends MessageBase {
  static override DES = fields(() => [
    ["taskType", UINT8],
    ["taskTypeId", UINT32],
    ["tar_username", STRING],
    ["tar_robot_id", UINT32],
  ]);

  /** An `enumTaskType`. */
  taskType = 0;
  taskTypeId = 0;
  tar_username = "";
  tar_robot_id = 0;
}

export class JoinSceneGS2C extends MessageBase {
  static override DES = fields(() => [
    ["taskType", UINT8],
    ["taskTypeId", UINT32],
    ["userList", ARRAY, [CLASS, OtherDataGS2C]],
  ]);

  /** An `enumTaskType`. */
  taskType = 0;
  taskTypeId = 0;
  /** Both sides, the player among them. */
  userList: OtherDataGS2C[] = [];
}

/** Asks for a fight that the client computes. */
export class JoinNewSceneC2GS extends JoinSceneC2GS {
  /**
   * The wave goes ahead of the four inherited fields. Without the spread only `batch` would
   * travel, and the fight and its target would be lost.
   */
  static override DES = fields(() => [["batch", UINT8], ...JoinSceneC2GS.DES]);

  /** The wave. */
  batch = 1;
}

/**
 * The two digits of `fight_idx` are read apart: 0 is the first of several fights, the default 2 is
 * neither first nor last, 12 is the last, and 10 is a series of one fight, both first and last.
 * Test the digits with a remainder and a division by 10, not the whole number.
 */
export class JoinNewSceneGS2C extends JoinSceneGS2C {
  static override DES = fields(() => [
    ["batch", UINT8],
    ["max_batch", UINT8],
    ["fight_idx", UINT8],
    ...JoinSceneGS2C.DES,
  ]);

  batch = 0;
  max_batch = 0;
  /** In a series: the units digit is 0 for the first fight, the tens digit 1 for the last. */
  fight_idx = 2;
}

export class NewFightEndC2GS extends MessageBase {
  static override DES = fields(() => [
    ["isWin", BOOLEAN],
    ["fight", UINT8],
  ]);

  isWin = false;
  /** A `ReportedFight`. */
  fight = 0;
}

export class NewFightEndGS2C extends MessageBase {
  static override DES = fields(() => [
    ["taskType", UINT8],
    ["isWin", BOOLEAN],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  taskType = 0;
  isWin = false;
  invArr: InventoryAddGS2C[] = [];
}

/** Asks for the heroes of a cut-scene fight. */
export class GetCutSceneFightUserC2GS extends MessageBase {
  static override DES = fields(() => [
    ["port_id", UINT32],
    ["player_username", STRING],
    ["playersetting_id", ARRAY, [UINT32]],
  ]);

  port_id = 0;
  player_username = "";
  playersetting_id: number[] = [];
}

export class GetCutSceneFightUserGS2C extends MessageBase {
  /**
   * Repeats `port_id` and `playersetting_id` from the request, so an answer can be matched to what
   * was asked for.
   */
  static override DES = fields(() => [
    ["port_id", UINT32],
    ["playersetting_id", ARRAY, [UINT32]],
    ["user", ARRAY, [CLASS, OtherDataGS2C]],
    ["userInSceneList", ARRAY, [CLASS, SceneUserDataGS2C]],
  ]);

  port_id = 0;
  playersetting_id: number[] = [];
  user: OtherDataGS2C[] = [];
  userInSceneList: SceneUserDataGS2C[] = [];
}

/** Asks for one wave of a cut-scene fight. */
export class GetCutSceneFightMonsterC2GS extends MessageBase {
  static override DES = fields(() => [["subport_id", UINT32]]);

  subport_id = 0;
}

export class GetCutSceneFightMonsteGS2C extends MessageBase {
  /**
   * `subport_id` comes back with the wave, which tells answers apart when several waves are
   * requested.
   */
  static override DES = fields(() => [
    ["subport_id", UINT32],
    ["userList", ARRAY, [CLASS, OtherDataGS2C]],
    ["userInSceneList", ARRAY, [CLASS, SceneUserDataGS2C]],
  ]);

  subport_id = 0;
  userList: OtherDataGS2C[] = [];
  userInSceneList: SceneUserDataGS2C[] = [];
}

export const FightMsg: RecordIds = {
  2601: JoinSceneC2GS,
  2602: JoinSceneGS2C,
  2603: JoinNewSceneC2GS,
  2604: JoinNewSceneGS2C,
  2605: NewFightEndC2GS,
  2606: NewFightEndGS2C,
  2607: GetCutSceneFightUserC2GS,
  2608: GetCutSceneFightUserGS2C,
  2609: GetCutSceneFightMonsterC2GS,
  2610: GetCutSceneFightMonsteGS2C,
};
