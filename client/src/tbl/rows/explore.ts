import { Base } from "../Base";
import type { Cell, ItemPair, Pair } from "../cells";

/** Chance encounters: kind, parameters, dialog group and text. */
export class VQAdventure extends Base {
  id!: number;
  icon!: string;
  type!: number;
  Param1!: number | string;
  Param2!: number | string | null;
  Param3!: string | null;
  dialogGroupId!: number | null;
  desc!: string;
  limit!: number;
  prize!: number | null;
}

/** Big maps: name, resource and moving speed. */
export class VQBigMapInfo extends Base {
  id!: number;
  name!: string;
  res!: string;
  moveSpeed!: number;
}

/** Nodes of a big map. */
export class VQBigMapNodeInfo extends Base {
  id!: number;
  mapId!: number;
  nodeId!: number;
  nodeName!: string;
  antique_id!: number | null;
  nodeType!: number;
  isLookAt!: number;
  desc!: string;
  minigame1!: number | null;
  dialog1!: number | null;
  dialog2!: number | null;
  dialog3!: number | null;
}

/** One area entry of the big map. */
export class VQChapterMap extends Base {
  id!: number;
  mainlandId!: number;
  areaId!: number;
  name!: string;
  chapter_name!: string;
  type!: number;
  antique_id!: number;
}

/** Dialogs of earth-rift events: origin, text, orientation, kind and two button labels. */
export class VQDifengDialog extends Base {
  id!: number;
  origin!: number;
  dialog!: string;
  orientation!: number;
  dialogType!: number;
  button1Name!: string;
  button2Name!: string | null;
}

/** Who lives on a layer of the earth crack. */
export class VQDifengEvent extends Base {
  id!: number;
  mapId!: number;
  layer!: number;
  type!: number;
  name!: string;
  quality!: number;
  fightCD!: number | null;
  fightId!: number[] | null;
  dialog2!: number | null;
  dialog3!: number | null;
  icon!: string;
  desc!: string;
  cost!: ItemPair[] | null;
  reward!: ItemPair[];
}

/** Drops of the earth-rift stages: times, reward, cost and limit. */
export class VQDifengReward extends Base {
  id!: number;
  times!: number;
  reward!: ItemPair[];
  consume!: ItemPair[];
  limit!: number;
}

/** Squares in which the hero explores between bosses. */
export class VQExploreAFKRoom extends Base {
  id!: number;
  name!: string;
  chapterId!: number;
  roomId!: number;
  regionNum!: number;
  eventNum!: number;
  monsterSet!: number[];
  dropType!: number;
  powerConsume!: number;
  soundId!: number;
}

/** Boss queue of a square room. */
export class VQExploreBossList extends Base {
  id!: number;
  AFKRoom!: number;
  triggerTimes!: number;
  regionId!: number;
  geologyId!: number;
  bossLogo!: string;
  monsterLogo!: number;
  bossId!: number;
  bossFightId!: number;
  limitType!: number | null;
  limitData!: number | null;
  bossReward!: ItemPair[];
  bossUiId!: number;
  rewardDisplay!: ItemPair[];
  frontDialogId!: number | null;
  afterDialogId!: number | null;
  mapName!: string;
}

/** Buttons of the exploration scene: icon, title, text. */
export class VQExploreButtonSet extends Base {
  id!: number;
  icon!: string;
  title!: string;
  text!: string;
}

/** Chapters of the exploration. */
export class VQExploreChapter extends Base {
  id!: number;
  name!: string;
  chapterType!: number;
  areaId!: number;
  mainLandId!: number;
  nextChapter!: number | null;
  total!: number;
  powerConsume!: number;
  randomExploreRoomGroup!: number[];
  treasuresRoom!: Pair[] | null;
  afkExploreRoomGroup!: number[];
  chapterNavigation!: Pair[] | null;
  oldbook!: number | null;
  bigmap!: number;
  exploreRoomFloor!: number;
  antiqueShow!: number | null;
  ChapterCollectId!: string | null;
  soundId!: number;
  desc!: string | null;
}

/** Soul-catching box of a land: reward, boss, event. */
export class VQExploreChapterBox extends Base {
  mainLandId!: number;
  reward!: ItemPair[];
  bossId!: number;
  eventId!: number;
}

/** Collectibles of an exploration chapter. */
export class VQExploreChapterCollect extends Base {
  id!: number;
  name!: string;
  antiqueId!: number;
  collectType!: number;
  collectTypePar!: number;
  monsterId!: number;
  collectSubType!: number;
  collectShowText!: string;
  bossNodeTypes!: number[];
  monsterGroupId!: number;
}

/** Difficulty tiers of a chapter boss. */
export class VQExploreDifficulty extends Base {
  id!: number;
  chapterId!: number;
  mapId!: number;
  nodeId!: number;
  nodeName!: string;
  nodeIcon!: string;
  mainlevel1!: number;
  mainlevel2!: number;
  mainlevel3!: number;
  itemShow1!: ItemPair[];
  itemShow2!: ItemPair[];
  itemShow3!: ItemPair[];
}

/** Fortune modes of exploration. */
export class VQExploreEventFuYuan extends Base {
  id!: number;
  name!: string;
  fuYuanType!: number;
  fuYuanPointType!: number;
  maxTrigger!: number;
  times!: number;
  fuYuanButton!: string;
  Speed2x!: number;
  goldSet!: ItemPair[] | null;
  itemLoot!: ItemPair[] | null;
  monsterChangeEffect!: string | null;
  monsterChangeEffectScale!: number | null;
  monsterSetChange!: number[];
  monsterLootChange!: number | null;
  exploreUiEffectChange!: number;
  itemSpine!: string;
  topWear!: string;
  fuyuanDescribe!: string;
  fuyuanBGM!: number;
  fuYuanLogo!: string;
}

/** Fortune items: reward, text, name, logo. */
export class VQExploreEventFuYuanItem extends Base {
  id!: number;
  reward!: ItemPair[];
  fuyuanDescribe!: string;
  name!: string;
  fuYuanLogo!: string;
}

/** Daily fortune triggers: weights, exploration value, fortune pool. */
export class VQExploreEventFuYuanTrigger extends Base {
  everydayFuYuanTrigger!: number;
  TriggerWeights!: number[];
  explore_val!: number;
  fuYuanPool!: number[];
}

/** Main levels met while exploring. */
export class VQExploreEventMainLevel extends Base {
  id!: number;
  areaId!: number;
  mainlandId!: number;
  name!: string;
}

/** Special exploration points. */
export class VQExploreEventSpecial extends Base {
  id!: number;
  room_id!: number;
  geologyId!: number;
  time!: number;
  type!: number;
  notdouble!: number;
  mainLevelRecord!: number;
  sPmainLevelRecord!: number | null;
  mainLevelShow!: number | null;
  mainLevel!: number | null;
  dropType!: number | null;
  chapterFinalBoss!: number | null;
  chapterFinalPoint!: number | null;
  idleMainLvUp!: number | null;
  note1!: string;
  note2!: string | null;
}

/** Main-line exploration maps of each land: areas, boss, treasure, texts. */
export class VQExploreEventZhuxian extends Base {
  id!: number;
  mainlandId!: number;
  mapNum!: number;
  openMap!: number;
  areaId!: number;
  mapName!: string;
  bossHead!: string;
  bg!: string;
  antique_id!: number;
  name!: string;
  boss!: string;
  describe!: string;
}

/** Limits of exploration nodes by node kind and two parameters. */
export class VQExploreLimit extends Base {
  id!: number;
  nodeType!: number;
  nodeParam1!: number;
  nodeParam2!: number;
}

/** Square privileges. */
export class VQExplorePrivilege extends Base {
  id!: number;
  type!: number;
  triggerNum!: number;
  durationTimes!: number;
  breakTime!: number;
  magnification!: number | null;
  probability!: number | null;
  roomId!: number | null;
  normalId!: number | null;
  reward!: ItemPair[] | null;
  privilegeId!: number[] | null;
  open!: number;
  icon!: string;
  describe!: string;
  name!: string;
  namePic!: string;
  pic!: string;
  magnification2!: number | null;
  suitDescribe!: string;
}

/** Progress bar of an exploration area: its main room, square rooms and boss room. */
export class VQExploreProgress extends Base {
  id!: number;
  chapterName!: string;
  roomId!: number;
  aeraId!: number;
  roomType!: number;
  regionId!: number | null;
  times!: number;
  artifactShow!: number[] | null;
}

/** Exploration rooms. */
export class VQExploreRoom extends Base {
  id!: number;
  needChapter!: number | null;
  name!: string;
  roomId!: number;
  exploreRoomType!: number;
  rewardPoint!: number[] | null;
  rewardType!: number[] | null;
  fuyuanRewardType!: number[] | null;
  fuYuanPointType!: number | null;
  branchReward1!: ItemPair[] | null;
  branchReward2!: ItemPair[] | null;
  branchReward3!: ItemPair[] | null;
  BossRoomReturn!: number | null;
  monsterSet!: number[] | null;
  mainLevelSet!: number[] | null;
  teamChapterSet!: Cell;
  goDieSet!: number[] | null;
  squareMaxTimes!: number | null;
}

/** The rooms of a chapter, in groups. */
export class VQExploreRoomGroup extends Base {
  id!: number;
  name!: string;
  roomIds!: number[];
}

/** Side events of the big world. */
export class VQExploreSideEvent extends Base {
  id!: number;
  name!: string;
  openConditionType!: number;
  openShow!: number;
  openConditionSubType!: number;
  note2!: string;
  notes!: string;
  geologyId!: number;
  sideLineId!: number | null;
  exploreSideType!: number;
  power!: number | null;
  icon!: string;
  exploreSideEventId!: number;
  limitType!: number | null;
  limitDate!: number | null;
  dialog!: number | null;
  openTipOnce!: number;
  idleSideLvUp!: Pair[] | null;
  idleSideLvUp2!: ItemPair[] | null;
  onEffect!: Cell;
}

/** Artifact side events: picture, background, texts, condition. */
export class VQExploreSideEventArtifact extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  condition!: number;
}

/** Cave-digging side events per map. */
export class VQExploreSideEventDixue extends Base {
  id!: number;
  mapId!: number;
  prob1!: number;
  times!: number[];
  consum!: ItemPair[];
  reward1!: ItemPair[];
  prob2!: number;
  rewardMul!: number;
  reward3!: ItemPair[];
  range!: Pair;
  layers!: number;
  fixed!: number[];
  title!: string;
  desc!: string;
  pic!: string;
  bg!: string;
}

/** Element partners of side events: title, head, power, element. */
export class VQExploreSideEventElePartner extends Base {
  id!: number;
  title!: string;
  head!: string;
  power!: number;
  element!: number;
}

/** Element side events: texts, condition, element partner. */
export class VQExploreSideEventElement extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  condition!: number;
  elePartner!: number[];
}

/** Fight side events: texts, power, main level, reward. */
export class VQExploreSideEventFight extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  power!: number;
  mainLevelId!: number;
  reward!: ItemPair[];
}

/** Item side events: kind, texts, cost, rewards, god idol. */
export class VQExploreSideEventItem extends Base {
  id!: number;
  type!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  cost!: ItemPair[];
  reward!: ItemPair[];
  rewardShow!: ItemPair[];
  idleSideLv!: number | null;
}

/** Merchant side events: picture, background, texts. */
export class VQExploreSideEventMerchant extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
}

/** Mini-game side events: game, reward, skip items, limits, texts. */
export class VQExploreSideEventMinigame extends Base {
  id!: number;
  type!: number;
  gameId!: number;
  reward!: ItemPair[];
  skipItem!: ItemPair[];
  skipItem2!: ItemPair[];
  limitType!: number;
  limitData!: number;
  itemshow!: ItemPair[];
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
}

/** Note side events: texts and the note's title and text. */
export class VQExploreSideEventNotes extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  noteTitle!: string;
  noteDesc!: string;
}

/** Pet side events: texts, condition. */
export class VQExploreSideEventPet extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  condition!: number[];
}

/** Power side events: texts, required combat power. */
export class VQExploreSideEventPower extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  condition!: number;
}

/** Room side events: power, exploration room, rewards, sound, texts. */
export class VQExploreSideEventRoom extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  power!: number;
  exploreRoomId!: number;
  reward!: ItemPair[];
  itemShow!: ItemPair[];
  soundId!: number;
  note1!: string;
  note2!: string;
}

/** Roulette side events: kind, bonus, rate, number, cost, texts. */
export class VQExploreSideEventRoulette extends Base {
  id!: number;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  type!: number;
  bonus!: ItemPair[];
  rate!: number[];
  number!: number;
  cost!: ItemPair[];
}

/** Goods of the side-event shop by land and shop level: cost, limits, sort. */
export class VQExploreSideEventShop extends Base {
  id!: number;
  geologyId!: number;
  shopLevel!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  sort!: number;
}

/** Levels of the side-event shop of a land: experience needed. */
export class VQExploreSideEventShopLevel extends Base {
  geologyId!: number;
  shopLevel!: number;
  cost!: ItemPair[];
}

/** Team-fight side events. */
export class VQExploreSideEventTeamFight extends Base {
  id!: number;
  sideId!: number;
  monster_room_id!: number;
  captain_reward!: ItemPair[];
  reward2!: ItemPair[];
  help_reward!: ItemPair[];
  name!: string;
  monster_group!: number[];
  itemshow!: ItemPair[];
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
}

/** Levels of the side maze dungeon: map grid, events, rewards, empty-cell rewards, texts. */
export class VQExploreSideFB extends Base {
  id!: number;
  type!: number;
  mapName!: string;
  map_lattice!: Pair;
  pos!: Pair;
  event_number!: Pair[];
  level!: number;
  idleSideId!: number;
  mainlevel!: number[];
  killPower!: number;
  treasure_reward!: number[];
  type2_bx!: ItemPair[] | null;
  key!: number | null;
  itemShow!: ItemPair[];
  empty_reward_weight!: number;
  empty_reward!: ItemPair[];
  node!: Record<string, Cell>;
  pic!: string;
  bg!: string;
  title!: string;
  desc!: string;
  dialog!: number | null;
}

/** Treasure draws of the side maze by group, with weights and four reward kinds. */
export class VQExploreSideFBTreasure extends Base {
  group!: number;
  treasure_type!: number;
  number!: number;
  weight!: number;
  type1_reward!: ItemPair[];
  type2_reward!: ItemPair[];
  type3_reward!: ItemPair[];
  type4_reward!: ItemPair[];
  treasure_rewardshow!: ItemPair[];
}

/** What opens a land's map and its side lines. */
export class VQExploreSideOpen extends Base {
  id!: number;
  geologyId!: number;
  name!: string;
  openConditionType!: number;
  openConditionSubType!: number;
  sideIds!: number[];
}

/** How a blow looks while exploring. */
export class VQExploreSkillClient extends Base {
  id!: number;
  name!: string;
  icon!: string;
  desc!: string;
  param!: number[];
}

/** Effects on the exploration scene layer. */
export class VQExploreUiEffect extends Base {
  id!: number;
  url!: string;
  relPosition!: Pair;
  loopTimes!: number;
  scale!: number;
  isMirror!: number;
  playOrder!: number[];
  note1!: string;
}

/** Lands of the big world map: land and next land, world weight, area, names, icon. */
export class VQExploreWorldMap extends Base {
  id!: number;
  name!: string;
  geologyId!: number;
  geologyNextId!: number | null;
  worldWeightHigh!: number;
  areaId!: number;
  areaShow!: number;
  mapName!: string;
  mapIcon!: string;
}

/** Floors of the side tower: dungeon, map, layer, shown and limited-time rewards, and cost. */
export class VQExploresideTown extends Base {
  id!: number;
  fbId!: number;
  mapid!: number;
  layer!: number;
  rewardShow!: ItemPair[];
  limitedTime_reward!: ItemPair[];
  consume!: ItemPair[];
}

/** The side tower of a continent. */
export class VQExploresideTownSetting extends Base {
  id!: number;
  consume!: ItemPair[];
  openTime!: number;
  closeTime!: number;
  open_sideId!: number;
  mailId!: number;
  personal_ranking_tier!: Pair[];
  personal_ranking_reward1!: ItemPair[];
  personal_ranking_reward2!: ItemPair[];
  personal_ranking_reward3!: ItemPair[];
  personal_ranking_reward4!: ItemPair[];
  personal_ranking_reward5!: ItemPair[];
  personal_ranking_reward6!: ItemPair[];
}

/** Moves between big-map nodes: start, end, map, note and target node. */
export class VQMapMove extends Base {
  id!: number;
  start_id!: number;
  end_id!: number;
  map!: number;
  note!: string;
  toNode!: number;
}

/** Kinds of privileges. */
export class VQPrivilegeType extends Base {
  id!: number;
  name!: string;
  desc!: string;
}

/** Rooms of the exploration scene. */
export class VQRoom extends Base {
  id!: number;
  name!: string;
  file!: string;
  bg!: string;
  xSpeed!: number;
  ySpeed!: number;
  scale!: number;
  speed!: number;
  goExits!: number[] | null;
  outExits!: number[] | null;
}
