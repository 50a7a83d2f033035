import type { GuildBossReward, RuinClaim } from "../enums";
import type { DeputyGS2C } from "../game/DeputyGS2C";
import type { InventoryText, Json } from "../json";
import type { cUnionRankData } from "../vq/unionData";
import type {
  caveData,
  cCarryingCarHistoryInfo,
  cCarryingCarInfo,
  cCarryingFightInfo,
  cUnionShachongLog,
  frBossData,
  unionBossData,
  unionBossPlayerData,
  unionMirageData,
} from "../vq/unionPlaces";
import type { eCmdType } from "./eCmdType";
import type { FightResult } from "./fights";
import type { MemberRankRow } from "./guild";
import type { Command, Push } from "./layout";
import type { TeamMate } from "./team";

type Cart = Json<cCarryingCarInfo>;

export interface GuildPlacesCommands {
  [eCmdType.unionBossInfo]: Push<{
    numbers: [hitNum: number];
    texts: [boss: Json<unionBossData>, own: Json<unionBossPlayerData>];
  }>;
  /** The fight itself comes first, as `teamFight`. */
  [eCmdType.unionBossFight]: Command<{
    strvalue: [usersBySlot: Json<string[]>];
    numbers: [curHp: number, maxHp: number];
    texts: [players: Json<TeamMate[]>, inv: InventoryText];
  }>;
  /** Claims all that has been reached of a kind. */
  [eCmdType.unionBossReward]: Command<{
    value: [kind: GuildBossReward];
    numbers: [kind: GuildBossReward];
  }>;
  /** Calls the members to him. The call comes ahead of the reply, as an event in `unionSet`. */
  [eCmdType.unionBossCall]: Command;
  [eCmdType.unionBossRank]: Command<{
    value: [isPersonal: number];
    numbers: [isPersonal: number];
    texts: [ranks: Json<{ datas: cUnionRankData[] | MemberRankRow[]; selfRank: number }>];
  }>;
  [eCmdType.unionForbiddenLandBossInfo]: Command<{
    numbers: [group: number, boss: number];
    texts: [hitPoints: Json<number[]>];
  }>;
  /** The attempts that he has made today, and his damage of the week. */
  [eCmdType.unionForbiddenLandUserInfo]: Push<{ numbers: [attempts: number, harm: number] }>;
  [eCmdType.unionForbiddenLandBossRank]: Command<{
    value: [isPersonal: number];
    numbers: [isPersonal: number, ownPlace: number, ownScore: number];
    texts: [rows: Json<cUnionRankData[] | MemberRankRow[]>];
  }>;
  [eCmdType.unionSandwormInfo]: Push<{ texts: [guildDamage: string] }>;
  [eCmdType.unionSandwormUserInfo]: Push<{ texts: [own: Json<frBossData>] }>;
  /** Claims all that he has reached, up to that stage. */
  [eCmdType.unionSandwormReward]: Command<{
    value: [stage: number];
    texts: [inv: InventoryText, own: Json<frBossData>];
  }>;
  [eCmdType.unionSandwormSetTime]: Command<{
    strvalue: [time: string];
    texts: [timeInForce: string, user: string, nickname: string, nextTime: string];
  }>;
  /** Its mood. At a login it comes without a user. */
  [eCmdType.unionSandwormLevel]: Command<{
    value: [level: number];
    numbers: [level: number];
    texts: [user: string, nickname: string];
  }>;
  [eCmdType.unionSandwormBossRank]: Command<{
    numbers: [ownPlace: number];
    texts: [rows: Json<cUnionRankData[]>];
  }>;
  [eCmdType.unionSandwormDrum]: Command<{
    numbers: [drum: number, count: number];
  }>;
  [eCmdType.unionSandwormDrumInfo]: Push<{
    numbers: [kind: number, count: number, time: number];
    texts: [
      effects: Json<[key: string, value: number][]> | "",
      newLines: Json<cUnionShachongLog[]> | "",
    ];
  }>;
  [eCmdType.unionSandwormDrumLog]: Command<{ texts: [lines: Json<cUnionShachongLog[]> | ""] }>;
  /** What he has done at ruins today, and when he last shared one. */
  [eCmdType.unionRuinInfo]: Push<{
    numbers: [assistsToday: number, lootsToday: number, shareTime: number];
  }>;
  /** Takes the reward of one's own ruin, or assists at another's. */
  [eCmdType.unionRuinReward]: Command<{
    value: [part: RuinClaim];
    strvalue: [eventGuid: string];
    numbers: [part: RuinClaim, assistsToday: number, row: number];
    texts: [eventGuid: string, inv: InventoryText, assistant: string, looters: Json<string[]>];
  }>;
  [eCmdType.unionRuinSteal]: Command<{
    strvalue: [guild: string, eventGuid: string];
    numbers: [lootsToday: number];
    texts: [guild: string, eventGuid: string, inv: InventoryText];
  }>;
  [eCmdType.unionRuinStealShare]: Command<{
    strvalue: [guild: string, eventGuid: string];
    numbers: [isOfOthers: number, shareTime: number];
    texts: [guild: string, eventGuid: string, looters: Json<string[]>];
  }>;
  /** `unionMirageApplyInfo` goes to all. */
  [eCmdType.unionMirageApply]: Command<{ value: [kind: number, petId: number] }>;
  [eCmdType.unionMirageApplyInfo]: Push<{
    texts: [signUser: Json<unionMirageData["signUser"]> | ""];
  }>;
  [eCmdType.unionMiragePetData]: Command<{
    strvalue: [users: Json<string[]>];
    numbers: [pet: number, kind: number];
    texts: [users: Json<string[]>, pets: Json<DeputyGS2C[]>];
  }>;
  [eCmdType.unionMirageTeam]: Push<{ texts: [carData: Json<unionMirageData["carData"]> | ""] }>;
  [eCmdType.unionMirageBoxInfo]: Push<{
    numbers: [hasDrawnToday: number, isHere: number];
    texts: [boxs: Json<unionMirageData["boxs"]> | ""];
  }>;
  [eCmdType.unionMirageBox]: Command<{ texts: [inv: InventoryText] }>;
  /** The tier of each car whose reward waits; also pushed when one arrives. */
  [eCmdType.unionMirageRewardInfo]: Command<{
    numbers: [waiting: number];
    texts: [rewards: Json<number[]> | "", extra: Json<number[]> | ""];
  }>;
  /** Claims all that waits. */
  [eCmdType.unionMirageReward]: Command<{
    numbers: [claimed: number];
    texts: [inv: InventoryText, extra: InventoryText];
  }>;
  /** Claims a row of `VQMirageCarGift`; 0 only asks, and is also pushed. */
  [eCmdType.unionGetElementGift]: Command<{
    value: [row: number];
    numbers: [row: number, time: number];
    texts: [
      ownAndJointPower: Json<number[]> | "",
      claimedRows: Json<number[]> | "",
      inv: InventoryText,
    ];
  }>;
  [eCmdType.unionBlessingInfo]: Push<{ numbers: [blessingsToday: number, time: number] }>;
  [eCmdType.unionGetBlessingGift]: Command<{
    strvalue: [blessing: string];
    numbers: [blessingsToday: number, time: number];
    texts: [inv: InventoryText];
  }>;
  /** Also pushed, with the layers that have changed. */
  [eCmdType.unionCaveInfo]: Command<{
    numbers: [
      charges: number,
      chargesTime: number,
      level: number,
      luck: number,
      priceFactor: number,
      discounted: number,
    ];
    texts: [
      layers: Json<Record<number, caveData>>,
      shopCounts: Json<Record<string, number>>,
      claimedLevels: Json<number[]>,
    ];
  }>;
  /** Digs one cell. The info with the changed layer comes first. */
  [eCmdType.unionCave]: Command<{
    value: [level: number, x: number, y: number];
    numbers: [
      level: number,
      charges: number,
      chargesTime: number,
      oldSpecial: number,
      newSpecial: number,
      multiplier: number,
    ];
    texts: [
      inv: InventoryText,
      grids: Json<caveData["grids"]>,
      nicknames: Json<Record<string, string>>,
      cell: string,
    ];
  }>;
  /** Of the layer, or of a gem that he has helped to dig out. */
  [eCmdType.unionCaveReward]: Command<{
    value: [level: number, gem: number];
    numbers: [level: number, gem: number];
    texts: [inv: InventoryText, claimedLevels: Json<number[]>];
  }>;
  [eCmdType.unionCaveShopBuy]: Command<{
    value: [goods: number, count: number];
    numbers: [goods: number, bought: number, discounted: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.unionCaveDiscount]: Command<{
    numbers: [priceFactor: number, discountedPurchases: number];
  }>;
  /** The six-harmony box: action 1 starts one, 3 opens a keyhole. The last one gives the reward. */
  [eCmdType.guildTrap]: Command<{
    value: [action: number, keyhole?: number];
    numbers: [action: number, keyhole: number];
    texts: [gtArr: Json<number[]>, paid: InventoryText, reward: InventoryText];
  }>;
  [eCmdType.CarryCarInfo]: Command<{
    numbers: [
      isOpen: number,
      freeRobs: number,
      paidRobs: number,
      boughtRobs: number,
      exp: number,
      escorts: number,
    ];
    texts: [carts: Json<cCarryingCarInfo[]>];
  }>;
  [eCmdType.CarryCarList]: Command<{
    strvalue: [cart?: string];
    texts: [carts: Json<cCarryingCarInfo[]>];
  }>;
  [eCmdType.CarryCarChange]: Command<{
    strvalue: [cart: string];
    texts: [cart: Cart, inv: InventoryText];
  }>;
  [eCmdType.CarryCarStart]: Command<{ strvalue: [cart: string]; texts: [cart: Cart] }>;
  [eCmdType.CarryCarGetReward]: Command<{
    strvalue: [cart: string];
    numbers: [score: number, adventure: number, flag: number];
    texts: [inv: InventoryText, cart: string];
  }>;
  [eCmdType.CarryCarShare]: Command<{ strvalue: [cart: string]; texts: [cart: string] }>;
  [eCmdType.CarryCarBuyRob]: Command<{
    value: [count: number];
    numbers: [boughtRobs: number, paidRobs: number, freeRobs: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.CarryCarRob]: Command<{
    strvalue: [cart: string];
    numbers: [isWin: number, freeRobs: number, paidRobs: number];
    texts: [inv: InventoryText, fight: Json<FightResult>, cart: string];
  }>;
  [eCmdType.CarryCarGetLog]: Command<{ texts: [robberies: Json<cCarryingFightInfo[]>] }>;
  [eCmdType.CarryCarGetHistory]: Command<{ texts: [escorts: Json<cCarryingCarHistoryInfo[]>] }>;
}
