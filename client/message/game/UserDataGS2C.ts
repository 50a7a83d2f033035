/*
 * Defines the player record as a tree of nested records, one for each feature, with the fields
 * shared with other players inherited from SharedUserData. The DES table fixes which fields travel
 * and in what order, and it also decides which names changeData accepts. A change arrives as name
 * and JSON text, is checked against that table, parsed, and handed to copydata, which fills the
 * existing nested record. References to nested records therefore stay valid across changes, as
 * long as nobody assigns a new object to a member. delEquipIns is the one direct edit here and
 * works on the two equipment lists of the bag.
 */
import { EquipOwner } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  FLOAT64,
  JSON_TEXT,
  MessageBase,
  MsgTool,
  OBJECT,
  type RecordIds,
  STRING,
  UINT32,
} from "../messageBase";
import { DragonVeinData } from "../vq/VQAntiqueMsg";
import { ArtifactUserData } from "../vq/VQArtifactMsg";
import { VQ_ExploreChapterData } from "../vq/VQExploreChapterGS2C";
import {
  MaterialData,
  MoJinNoteData,
  SideTowerData,
  TreasurePotData,
  Z7z8Data,
} from "../vq/VQExploreProgressMsg";
import { DressFashionData } from "../vq/VQLooksMsg";
import { ExplorationTaskData } from "../vq/VQPartnerMsg";
import { RedPacketRainUserData } from "../vq/VQRedPacketMsg";
import { RogueUserData } from "../vq/VQRogueMsg";
import { SeasonUserData } from "../vq/VQSeasonMsg";
import { AchieveData } from "./AchievementMsg";
import { ActivityMineCarUserData } from "./ActivityMineCarMsg";
import { ArenaData } from "./ArenaData";
import { BagDataGS2C } from "./BagMsg";
import { UserBPData } from "./BattlePassMsg";
import { CollectionUserData } from "./CollectionMsg";
import { CurrencyData } from "./CurrencyData";
import { ActiveData, DailySignData } from "./DailyTaskMsg";
import { ExploreMapUserData } from "./ExploreMapMsg";
import { VQ_FashionData } from "./FashionMsg";
import { UserFateData } from "./FateMsg";
import { FormationData } from "./FormationMsg";
import { UserGuildMasterData } from "./GuildMasterMsg";
import { IdleUserData } from "./IdleMsg";
import { JJCData } from "./JJCMsg";
import { UserKeYinData } from "./KeYinMsg";
import { LingBaoUserData } from "./LingBaoMsg";
import { OneMailBase } from "./MailMsg";
import { UserMonsterRewardData } from "./MonsterRewardMsg";
import { GetOtherDataC2GS, GetOtherDataGS2C, OtherDataGS2C, SharedUserData } from "./OtherDataGS2C";
import { MainTaskData, PlayerLevelData } from "./PlayerLevelMsg";
import { RelicsData, TeamChapterData, TrialData, UserWorldBossData } from "./PlayModeMsg";
import { FirstRechargeData, VipData } from "./RechargeMsg";
import { EnergyCoreData } from "./RoleMsg";
import { GiftData, ShopData } from "./ShopMsg";
import { OutPutData, TaskData } from "./TaskMsg";
import { TianTiData } from "./TianTiMsg";
import { TitleData } from "./TitleMsg";
import { TravelData } from "./TravelMsg";
import { LotteryData } from "./TreasureHuntMsg";
import { GemUserData } from "./UserEquipMsg";

/** The mail that the player holds. Unlike a `UserMailList`, it always has its list. */
export class MailUserData extends MessageBase {
  /**
   * The entries are OneMailBase records, so what the player record carries for a mail is limited
   * to the fields of that class.
   */
  static override DES = fields(() => [["mailArr", ARRAY, [CLASS, OneMailBase]]]);

  mailArr: OneMailBase[] = [];
}

/**
 * The player's whole state. It comes once after login; later messages are merged into it in
 * place.
 */
export class UserDataGS2C extends SharedUserData {
  /**
   * The order of the rows is the order on the wire, where no names are sent, so inserting, moving
   * or retyping a row must be matched by the other side. The inherited rows come last. A new
   * member needs both a row here and a property below: without the row it does not travel and
   * changeData refuses it.
   */
  static override DES = fields(() => [
    ["createtime", UINT32],
    ["create_time", UINT32],
    ["svrOpenTime", UINT32],
    ["nicknameGuid", STRING],
    ["nicknameReward", UINT32],
    ["ipRegionGai", STRING],
    ["googleUID", STRING],
    ["curChat", UINT32],
    ["shipSkinId", UINT32],
    ["shipSkinIdArr", ARRAY, [UINT32]],
    ["killvirusSkinIdArr", ARRAY, [UINT32]],
    ["titleData", CLASS, TitleData],
    ["fashionData", CLASS, VQ_FashionData],
    ["vq_dfData", CLASS, DressFashionData],
    ["currency", CLASS, CurrencyData],
    ["bagData", CLASS, BagDataGS2C],
    ["formationData", CLASS, FormationData],
    ["keYinData", CLASS, UserKeYinData],
    ["vq_gemData", CLASS, GemUserData],
    ["ecData", CLASS, EnergyCoreData],
    ["artifactPrice", FLOAT64],
    ["vq_antiqueData", CLASS, DragonVeinData],
    ["vq_artifact", CLASS, ArtifactUserData],
    ["lingbaoUserData", CLASS, LingBaoUserData],
    ["collectionUserData", CLASS, CollectionUserData],
    ["userFateData", CLASS, UserFateData],
    ["userGuildMasterData", CLASS, UserGuildMasterData],
    ["vq_ETData", CLASS, ExplorationTaskData],
    ["playerData", CLASS, PlayerLevelData],
    ["newTask", CLASS, MainTaskData],
    ["taskData", CLASS, TaskData],
    ["achieveData", CLASS, AchieveData],
    ["activeData", CLASS, ActiveData],
    ["dailyData", CLASS, DailySignData],
    ["crossDayResetCount", OBJECT, { type: UINT32 }],
    ["openReward", JSON_TEXT],
    ["vq_exploreChapterData", CLASS, VQ_ExploreChapterData],
    ["exploreMapUserData", CLASS, ExploreMapUserData],
    ["sideTData", CLASS, SideTowerData],
    ["vq_treasurepot", CLASS, TreasurePotData],
    ["idleUserData", CLASS, IdleUserData],
    ["opData", CLASS, OutPutData],
    ["z7z8Data", CLASS, Z7z8Data],
    ["moJinNote", CLASS, MoJinNoteData],
    ["materialData", CLASS, MaterialData],
    ["travelData", CLASS, TravelData],
    ["vq_rogueData", CLASS, RogueUserData],
    ["tombData", CLASS, RelicsData],
    ["trialData", CLASS, TrialData],
    ["monsterRewardData", CLASS, UserMonsterRewardData],
    ["vq_teamChapterData", CLASS, TeamChapterData],
    ["arenaData", CLASS, ArenaData],
    ["arena2Data", CLASS, ArenaData],
    ["jjcData", CLASS, JJCData],
    ["tiantiData", CLASS, TianTiData],
    ["userWorldBossData", CLASS, UserWorldBossData],
    ["mailData", CLASS, MailUserData],
    ["vipData", CLASS, VipData],
    ["giftData", CLASS, GiftData],
    ["vq_sGift", CLASS, FirstRechargeData],
    ["shopData", CLASS, ShopData],
    ["lotteryData", CLASS, LotteryData],
    ["seasonData", CLASS, SeasonUserData],
    ["bpData", CLASS, UserBPData],
    ["activityMineCarUserData", CLASS, ActivityMineCarUserData],
    ["rprData", CLASS, RedPacketRainUserData],
    ...SharedUserData.DES,
  ]);

  /**
   * A different field from create_time below. Both have their own row in DES, and changeData
   * compares names exactly, so the two cannot stand in for each other.
   */
  createtime = 0; // from when the role's days are counted
  create_time = 0; // 0 until the role has been created
  svrOpenTime = 0;
  nicknameGuid = ""; // the name confirmed at creation
  nicknameReward = 0; // the last same-name reward of the guild claimed
  ipRegionGai = ""; // shown in place of the platform's region
  googleUID = ""; // the platform account bound
  curChat = 0; // the chat frame worn
  shipSkinId = 0;
  shipSkinIdArr: number[] = [];
  killvirusSkinIdArr: number[] = [];
  /**
   * Nested records are created along with the player, so code can read them before any data has
   * come and a partial change always has an object to fill. Lookups in this one are static: pass
   * the record to TitleData.getOneTA or getOneTAP.
   */
  titleData = new TitleData();
  fashionData = new VQ_FashionData();
  vq_dfData = new DressFashionData();

  currency = new CurrencyData();
  /**
   * Holds the two lists that delEquipIns edits, equipArr for the role and depEquArr for the pet.
   */
  bagData = new BagDataGS2C();
  formationData = new FormationData();
  keYinData = new UserKeYinData();
  vq_gemData = new GemUserData();
  ecData = new EnergyCoreData();
  /**
   * Travels as FLOAT64, unlike the UINT32 numbers above, so it can pass 4,294,967,295; whole
   * numbers stay exact up to 2 to the power of 53.
   */
  artifactPrice = 0; // the worth of all artifacts
  vq_antiqueData = new DragonVeinData();
  vq_artifact = new ArtifactUserData();
  lingbaoUserData = new LingBaoUserData();
  collectionUserData = new CollectionUserData();
  userFateData = new UserFateData();
  userGuildMasterData = new UserGuildMasterData();
  vq_ETData = new ExplorationTaskData();

  playerData = new PlayerLevelData();
  newTask = new MainTaskData();
  taskData = new TaskData();
  achieveData = new AchieveData();
  activeData = new ActiveData();
  dailyData = new DailySignData();
  /**
   * Object keys are strings at run time, so a numeric type finds its entry too. A type without an
   * entry reads as undefined, not 0.
   */
  crossDayResetCount: Record<string, number> = {}; // by `eCrossDayResetType`
  /**
   * Travels as JSON text in one field. A function without an entry gives undefined, so compare
   * with 1 instead of expecting a 0.
   */
  openReward: OpenRewards = {};

  vq_exploreChapterData = new VQ_ExploreChapterData();
  exploreMapUserData = new ExploreMapUserData();
  sideTData = new SideTowerData();
  vq_treasurepot = new TreasurePotData();
  idleUserData = new IdleUserData();
  opData = new OutPutData();
  z7z8Data = new Z7z8Data();
  moJinNote = new MoJinNoteData();
  materialData = new MaterialData();

  /**
   * Every member of TravelStepData has a namesake of the same wire type in this record, so the
   * result of a step can be laid over it, while the events are found by id through getOne.
   */
  travelData = new TravelData();
  vq_rogueData = new RogueUserData();
  tombData = new RelicsData();
  trialData = new TrialData();
  monsterRewardData = new UserMonsterRewardData();
  vq_teamChapterData = new TeamChapterData();
  arenaData = new ArenaData();
  /**
   * Same class as arenaData but an instance of its own, so a change to one arena leaves the other
   * alone.
   */
  arena2Data = new ArenaData(); // the elite arena
  jjcData = new JJCData();
  /**
   * Ladder replies such as BuyTianTiCountGS2C carry a record of this same class in their tianti
   * member.
   */
  tiantiData = new TianTiData();
  userWorldBossData = new UserWorldBossData();
  mailData = new MailUserData();

  vipData = new VipData();
  giftData = new GiftData();
  vq_sGift = new FirstRechargeData();
  shopData = new ShopData();
  /**
   * Look up a draw kind with getOne, which gives null for a kind that has no entry yet.
   */
  lotteryData = new LotteryData();
  seasonData = new SeasonUserData();
  bpData = new UserBPData();
  activityMineCarUserData = new ActivityMineCarUserData();
  rprData = new RedPacketRainUserData();

  /** Takes a piece out of the bag; an id that is not there changes nothing. */
  delEquipIns(id: number, type: EquipOwner = EquipOwner.Role): void {
    // Only Pet selects the pet list; any other owner falls through to the role's list. A wrong
    // type therefore finds nothing, or hits a role piece that happens to have the same id.
    const pieces = type === EquipOwner.Pet ? this.bagData.depEquArr : this.bagData.equipArr;
    const at = pieces.findIndex((piece) => piece.id === id);
    // Without the check, a missing id would give -1 and splice(-1, 1) would remove the last piece.
    // The list is cut in place, so code that holds the array sees the removal.
    if (at >= 0) pieces.splice(at, 1);
  }
}

/** By function: 1 once the reward of its preview is taken. */
export type OpenRewards = Record<string, number>;

/**
 * Writes changed fields into the player record. The texts are pairs of a field's name and its JSON
 * text; a nested record is filled in place and keeps the members that its text leaves out.
 */
export function changeData(record: UserDataGS2C, texts: readonly string[]): void {
  // Steps through the texts two at a time. The bound i + 1 leaves out a last name without a text:
  // of five texts, the pairs at 0 and 2 are used and the fifth is ignored without a report.
  for (let i = 0; i + 1 < texts.length; i += 2) {
    const name = texts[i];
    // Asks the field table, not the object, because a test such as "in" would also accept methods
    // like delEquipIns and inherited names like __proto__. The table includes the rows of
    // SharedUserData, which is how cLv and sex pass.
    if (UserDataGS2C.DES.entries.some(([field]) => field === name)) {
      // The object has a single key, so copydata touches just that field. Pairs are applied in
      // order, so a plain value given twice ends up as the later one. A text that is not valid
      // JSON is reported and leaves its field as it was.
      record.copydata({ [name]: MsgTool.getJsonData(texts[i + 1]) });
    } else {
      // Reports and goes on, so one unknown name does not cost the pairs after it.
      console.error(`the player record has no field ${name}`);
    }
  }
}

/**
 * Pairs a number with each record class, including the shared base and the records for other
 * players. A new class needs a number not yet used here, since an object holds one value per key.
 */
export const UserDataMsg: RecordIds = {
  8501: SharedUserData,
  8502: OtherDataGS2C,
  8503: GetOtherDataC2GS,
  8504: GetOtherDataGS2C,
  8505: MailUserData,
  8506: UserDataGS2C,
};
