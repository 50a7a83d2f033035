import { unionSLGState, unionSLGType } from "../enums";
import type { InventoryText } from "../json";

/** A member's camp on the guild map. */
export class unionCampsiteData {
  guid = "";
  username = "";
  point = 0; // its cell
  /** Radar events around it, which only its owner sees. */
  eventList: Record<string, unionSLGEvent> = {};
  massTime = 0; // when the rally counts were reset
  massCount = 0; // rallies started
  joinMassCount = 0;
  massRewards: number[] = []; // rally rewards claimed
}

/** A rally. */
export class slgMassInfo {
  guid = "";
  time = 0;
  endtime = 0;
  massUsername = ""; // its captain
  tagPoint = 0; // the target's cell
  tagGuid = "";
  joinUsernames: string[] = [];
  isAuto = true;
  type: unionSLGType = unionSLGType.monster;
  cfgID = 0;
  jiban: number[] = []; // bonds
  mowuId = 0; // the monster of a rally fight
  recommendAttr = 0; // the element advised against the sandworm
  inviteList: string[] = [];
  applyList: string[] = [];
  noApplyJoin = false;
}

/** An event on the guild map, or one of a player's radar events. */
export class unionSLGEvent {
  guid = "";
  type: unionSLGType = unionSLGType.monster;
  cfgid = 0; // so spelled here alone: by it a screen tells an event from an army or a report
  point = 0; // its first cell
  time = 0; // when it came
  endTime = 0; // when it goes; 0 if it stays
  xiezhuName = ""; // the member that it belongs to
  MonHps: number[] = []; // by monster slot, in ten-thousandths
  isDie = false;
  isShare = 0; // when the player last shared it
  sharedAt = 0; // when any member last did

  isShow = false; // from here on: of a ruin
  isOver = false;
  getReward = false;
  byHelpName = ""; // who assists
  yijilueduo: string[] = []; // who has looted it
}

/** One army of a member. */
export class unionSLGUser {
  username = "";
  tagGuid = ""; // its target
  tagPoint = 0;
  type: unionSLGType = unionSLGType.monster;
  cfgID = 0;
  state = unionSLGState.marching;
  massGuid = ""; // its rally, if it marches in one
  isWin = false;
  startTime = 0; // of its present state
  endTime = 0;
}

export class slgFightReport {
  guid = "";
  eventGuid = "";
  point = 0;
  type: unionSLGType = unionSLGType.monster;
  cfgID = 0;
  mowuId = 0; // the monster of a rally fight
  usernames: string[] = []; // who fought, the captain first
  fightGuid = ""; // its replay, if one was kept
  damages: number[] = []; // what each of them has dealt
  isWin = false;
  time = 0;
  isPrivate = false; // shown on the map, not in the list
  invStr: InventoryText = "";
  invStr1: InventoryText = "";
  isGet = 0; // above 0 once read and claimed
}

export interface unionWonderData {
  level: number; // 0 until it is built
  score: number;
}
