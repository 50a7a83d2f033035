/*
 * Describes the messages of two kinds of mini-game: those that carry a `littlegame_type` and share
 * one set of level, reward and ranking messages, and the shooting box with its waves, shots,
 * challenges and events. The classes hold data only; the static table of each gives the wire order
 * and width of its fields. The closing map ties each class to its message id.
 */
import { VirusGameKind } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  MessageBase,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { BaseUserRankData } from "./BaseUserData";

/** Reports a finished mini-game; the server checks it and sends it back. */
export class KillVirsuStartMSG extends MessageBase {
  static override DES = fields(() => [["littlegame_type", UINT8]]);

  /**
   * Starts as the virus game, so a sender for another game must set it before sending.
   */
  littlegame_type = VirusGameKind.Virus;
}

export class KillVirsuLevelUpC2GS extends MessageBase {
  static override DES = fields(() => [["littlegame_type", UINT8]]);

  littlegame_type = VirusGameKind.Virus;
}

export class KillVirsuLevelUpGS2C extends MessageBase {
  static override DES = fields(() => [
    ["littlegame_type", UINT8],
    ["kill_virus_lv", UINT16],
    ["kill_virus_exp", UINT16],
    ["pixel_exp", UINT16],
    ["pixel_lv", UINT16],
  ]);

  littlegame_type = VirusGameKind.Virus;
  /**
   * Levels start at 1 and experience at 0, which is also what a message reads as before anything
   * is filled in.
   */
  kill_virus_lv = 1;
  kill_virus_exp = 0;
  /**
   * Travels as UINT16, so a weekly score above 65535 does not fit.
   */
  pixel_exp = 0; // the score of the week
  pixel_lv = 1;
}

export class KillVirsuGetRewardMSG extends MessageBase {
  static override DES = fields(() => [
    ["littlegame_type", UINT8],
    ["littlegame_rewardId", UINT8],
  ]);

  littlegame_type = VirusGameKind.Virus;
  littlegame_rewardId = 0;
}

export class GetLittleGameRankC2GS extends MessageBase {
  static override DES = fields(() => [["littlegame_type", UINT8]]);

  littlegame_type = VirusGameKind.Virus;
}

export class GetLittleGameRankGS2C extends MessageBase {
  static override DES = fields(() => [
    ["littlegame_type", UINT8],
    ["my_rank", UINT32],
    ["user_list", ARRAY, [CLASS, BaseUserRankData]],
  ]);

  littlegame_type = VirusGameKind.Virus;
  /**
   * Sent apart from `user_list`, so the player's place can be told even when his own row is not
   * among those listed.
   */
  my_rank = 0; // 0 when not on the board
  user_list: BaseUserRankData[] = [];
}

/** One wave of the shooting box. */
export class ShootBoxMonsterMsg extends MessageBase {
  static override DES = fields(() => [
    ["shoot_box_id", UINT16],
    ["monster_idx_arr", ARRAY, [UINT16]],
  ]);

  shoot_box_id = 0;
  /**
   * Holds 16-bit indexes and not monster ids, so they mean something only together with the row
   * that `shoot_box_id` names.
   */
  monster_idx_arr: number[] = []; // indexes into the row's monster rates
}

export class ShootBoxStartC2GS extends MessageBase {
  static override DES = fields(() => [["shoot_box_group", UINT16]]);

  shoot_box_group = 0;
}

export class ShootBoxStartGS2C extends MessageBase {
  static override DES = fields(() => [
    ["shoot_box_group", UINT16],
    ["shoot_box_playtime", UINT16],
    ["shootBox_left_count", UINT32],
    ["monster_arr", ARRAY, [CLASS, ShootBoxMonsterMsg]],
  ]);

  shoot_box_group = 0;
  shoot_box_playtime = 0; // seconds
  shootBox_left_count = 0;
  /**
   * One entry a wave, each with its own row id and monsters; the group, play time and left count
   * above hold for the whole run.
   */
  monster_arr: ShootBoxMonsterMsg[] = [];
}

/** One monster was shot. */
export class ShootBoxRewardC2GS extends MessageBase {
  static override DES = fields(() => [
    ["shoot_box_id", UINT16],
    ["monster_idx", UINT16],
  ]);

  /**
   * Both numbers are needed to tell which monster was shot, as an index alone does not say which
   * wave it belongs to.
   */
  shoot_box_id = 0;
  monster_idx = 0;
}

/** The rivals of a challenge, as parallel lists. */
export class ShootBoxChallengeStartGS2C extends MessageBase {
  static override DES = fields(() => [
    ["nickname", ARRAY, [STRING]],
    ["headIcon", ARRAY, [UINT32]],
    ["headUrl", ARRAY, [STRING]],
    ["curTitle", ARRAY, [UINT32]],
    ["score", ARRAY, [UINT32]],
  ]);

  /**
   * Entry i of all five lists belongs to the same rival: `nickname[1]` scored `score[1]`. The
   * lists must therefore keep equal lengths and the same order, and sorting or filtering one means
   * doing the same to the other four.
   */
  nickname: string[] = [];
  headIcon: number[] = [];
  headUrl: string[] = [];
  curTitle: number[] = [];
  score: number[] = [];
}

export class ShootBoxChallengeEndC2GS extends MessageBase {
  static override DES = fields(() => [["my_score", UINT16]]);

  /**
   * Limited to 65535 by its UINT16 type, while the rivals' scores travel as UINT32.
   */
  my_score = 0;
}

export class ShootBoxQuickEndGS2C extends MessageBase {
  static override DES = fields(() => [["shootBox_left_count", UINT32]]);

  /**
   * The start and next-event messages have a field of this name and width too, so code that shows
   * the count has three messages to listen to.
   */
  shootBox_left_count = 0;
}

/** Announces the next shooting box event. */
export class ShootBoxRandomNextGS2C extends MessageBase {
  static override DES = fields(() => [
    ["shootBox_next_event_count", UINT32],
    ["shootBox_next_group", UINT16],
    ["shootBox_next_event_show_count", UINT32],
    ["shootBox_left_count", UINT32],
  ]);

  shootBox_next_event_count = 0;
  shootBox_next_group = 0;
  shootBox_next_event_show_count = 0;
  shootBox_left_count = 0;
}

export const MiniGameMsg: RecordIds = {
  6501: KillVirsuStartMSG,
  6502: KillVirsuLevelUpC2GS,
  6503: KillVirsuLevelUpGS2C,
  6504: KillVirsuGetRewardMSG,
  6505: GetLittleGameRankC2GS,
  6506: GetLittleGameRankGS2C,
  6507: ShootBoxMonsterMsg,
  6508: ShootBoxStartC2GS,
  6509: ShootBoxStartGS2C,
  6510: ShootBoxRewardC2GS,
  6511: ShootBoxChallengeStartGS2C,
  6512: ShootBoxChallengeEndC2GS,
  6513: ShootBoxQuickEndGS2C,
  6514: ShootBoxRandomNextGS2C,
};
