/*
 * Brings the id tables of the record families together and registers them in one pass. Importing
 * this module gives no class its id: that happens when registerCatalogue is called, so the call
 * has to come before records are looked up by id or the list of registered classes is read. A
 * table runs from message id to record class, and registerRecords takes one table at a time. A new
 * family therefore needs two entries here, its import and its place in the list; with the import
 * alone its classes stay without ids.
 */
import { AchievementMsg } from "./game/AchievementMsg";
import { ActivityMineCarMsg } from "./game/ActivityMineCarMsg";
import { ActivityMsg } from "./game/ActivityMsg";
import { ArenaDataMsg } from "./game/ArenaData";
import { ArenaMsg } from "./game/ArenaMsg";
import { BagMsg } from "./game/BagMsg";
import { BaseUserMsg } from "./game/BaseUserData";
import { BattlePassMsg } from "./game/BattlePassMsg";
import { CardMessages } from "./game/CardMsg";
import { ChatMsg } from "./game/ChatMsg";
import { ClientSetMsg } from "./game/ClientSetMsg";
import { CollectionMsg } from "./game/CollectionMsg";
import { CurrencyMsg } from "./game/CurrencyGS2C";
import { DailyTaskMsg } from "./game/DailyTaskMsg";
import { DBEventMsg } from "./game/DBEventMsg";
import { DiggingMsg } from "./game/DiggingMsg";
import { ExploreMapMsg } from "./game/ExploreMapMsg";
import { FairyMsg } from "./game/FairyMsg";
import { FamilyBossMsg } from "./game/FamilyBossMsg";
import { FamilyLeagueMsg } from "./game/FamilyLeagueMsg";
import { FamilyMsg } from "./game/FamilyMsg";
import { FamilyWarMsg } from "./game/FamilyWarMsg";
import { FashionMsg } from "./game/FashionMsg";
import { FateMsg } from "./game/FateMsg";
import { FightMsg } from "./game/FightMsg";
import { FormationMsg } from "./game/FormationMsg";
import { GCommonMsg } from "./game/GCommonMsg";
import { GLoginMsg } from "./game/GLoginMsg";
import { GuildMasterMsg } from "./game/GuildMasterMsg";
import { IdleMsg } from "./game/IdleMsg";
import { InventoryMsg } from "./game/Inventory";
import { ItemMsg } from "./game/ItemGS2C";
import { JJCMsg } from "./game/JJCMsg";
import { KeYinMsg } from "./game/KeYinMsg";
import { LingBaoMsg } from "./game/LingBaoMsg";
import { MailMessages } from "./game/MailMsg";
import { MineMsg } from "./game/MineMsg";
import { MiniGameMsg } from "./game/MiniGameMsg";
import { MonsterRewardMsg } from "./game/MonsterRewardMsg";
import { PlayerLevelMsg } from "./game/PlayerLevelMsg";
import { PlayModeMsg } from "./game/PlayModeMsg";
import { RankMsg } from "./game/RankMsg";
import { RechargeMsg } from "./game/RechargeMsg";
import { RestrictMsg } from "./game/RestrictMsg";
import { RoleMsg } from "./game/RoleMsg";
import { RoleTalentMsg } from "./game/RoleTalentMsg";
import { SceneMsg } from "./game/SceneMsg";
import { ShopMsg } from "./game/ShopMsg";
import { TaskMsg } from "./game/TaskMsg";
import { TianTiMsg } from "./game/TianTiMsg";
import { TitleMsg } from "./game/TitleMsg";
import { TravelMsg } from "./game/TravelMsg";
import { TreasureHuntMsg } from "./game/TreasureHuntMsg";
import { UserDataMsg } from "./game/UserDataGS2C";
import { UserDeputyData } from "./game/UserDeputyData";
import { UserEquipMsg } from "./game/UserEquipMsg";
import { userPetTalenMsg } from "./game/userPetTalenMsg";
import { registerRecords } from "./messageBase";
import type { RecordIds } from "./messageBase";
import { VQAntiqueMsg } from "./vq/VQAntiqueMsg";
import { VQArtifactMsg } from "./vq/VQArtifactMsg";
import { VQExploreChapterGS2C } from "./vq/VQExploreChapterGS2C";
import { VQExploreProgressMsg } from "./vq/VQExploreProgressMsg";
import { VQHorcruxMsg } from "./vq/VQHorcruxMsg";
import { VQLooksMsg } from "./vq/VQLooksMsg";
import { VQPartnerMsg } from "./vq/VQPartnerMsg";
import { VQPrivilegeMsg } from "./vq/VQPrivilegeMsg";
import { VQRareTreasureMsg } from "./vq/VQRareTreasureMsg";
import { VQRedPacketMsg } from "./vq/VQRedPacketMsg";
import { VQRogueMsg } from "./vq/VQRogueMsg";
import { VQSeasonMsg } from "./vq/VQSeasonMsg";

/**
 * An id is the key under which a class stands in its family's table, not a matter of position
 * here, so moving a line gives no class another id. The ids of all tables share one space: if one
 * table has a class under 7, a second that puts another class under 7 is refused with an error.
 * Some entries are named like a single record, such as UserDeputyData or VQExploreChapterGS2C, but
 * they are id tables like the rest, as the type of the list demands.
 */
const FAMILIES: readonly RecordIds[] = [
  GCommonMsg,
  GLoginMsg,
  CurrencyMsg,
  ItemMsg,
  InventoryMsg,
  BagMsg,
  BaseUserMsg,
  ArenaMsg,
  KeYinMsg,
  LingBaoMsg,
  CollectionMsg,
  ActivityMsg,
  ActivityMineCarMsg,
  BattlePassMsg,
  CardMessages,
  ChatMsg,
  DBEventMsg,
  DiggingMsg,
  ExploreMapMsg,
  FairyMsg,
  FamilyMsg,
  FamilyWarMsg,
  FamilyBossMsg,
  FamilyLeagueMsg,
  FashionMsg,
  FateMsg,
  SceneMsg,
  FightMsg,
  IdleMsg,
  JJCMsg,
  MailMessages,
  MineMsg,
  MonsterRewardMsg,
  UserDeputyData,
  FormationMsg,
  UserEquipMsg,
  userPetTalenMsg,
  RoleMsg,
  RoleTalentMsg,
  ClientSetMsg,
  TitleMsg,
  PlayerLevelMsg,
  DailyTaskMsg,
  AchievementMsg,
  ShopMsg,
  TreasureHuntMsg,
  TravelMsg,
  TaskMsg,
  MiniGameMsg,
  RechargeMsg,
  RankMsg,
  TianTiMsg,
  RestrictMsg,
  ArenaDataMsg,
  PlayModeMsg,
  GuildMasterMsg,
  VQAntiqueMsg,
  VQArtifactMsg,
  VQExploreChapterGS2C,
  VQExploreProgressMsg,
  VQRogueMsg,
  VQPartnerMsg,
  VQPrivilegeMsg,
  VQHorcruxMsg,
  VQLooksMsg,
  VQSeasonMsg,
  VQRareTreasureMsg,
  VQRedPacketMsg,
  UserDataMsg,
];

/** Gives every record class its message id. The client gets here through `Client2GameMsgInit`. */
export function registerCatalogue(): void {
  // Goes through the tables in list order. A clash of ids throws out of the loop, so the families
  // before it have their ids by then and those after it have none. Nothing is caught or undone
  // here, and the caller gets the error.
  for (const family of FAMILIES) registerRecords(family);
}
