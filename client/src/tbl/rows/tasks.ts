import { Base } from "../Base";
import type { Drop, ItemKey, ItemPair } from "../cells";

/** Daily tasks: name, main type, type, target, reward, module, icon, description, level. */
export class VQActiveTask extends Base {
  id!: number;
  name!: string;
  mainType!: number;
  type!: number;
  max!: number;
  reward!: ItemPair[];
  moduleID!: number | null;
  icon!: string;
  dec!: string;
  level!: number;
  show!: number;
  openID!: number | null;
  showDay!: number | null;
}

/** Regions of the world. */
export class VQArea extends Base {
  id!: number;
  region!: number;
  next_area!: number | null;
  name!: string;
  artifact_id!: number;
  artifact_source!: string;
  antique_id!: number;
  back_pic!: string;
  main_level_id!: number;
  main_level2_id!: number;
  afk_level_id!: number;
  antique_level_id!: number;
  showBossId!: number;
  scale!: number;
  coordinate!: number[];
  dogplace_add!: number;
  new_gameplay!: number[] | null;
  reward!: ItemPair[];
  reward_num!: number;
}

/** Gift packs of a region: name, cost, recharge product, reward, discount and purchase limits. */
export class VQAreaGift extends Base {
  id!: number;
  area!: number;
  name!: string;
  cost!: ItemPair[] | null;
  recharge_id!: number | null;
  reward!: ItemPair[];
  discost!: number;
  limit_type!: number;
  limit_num!: number;
}

/** Star rewards of a land by total stars reached. */
export class VQAreaReward extends Base {
  id!: number;
  mapId!: number;
  star!: number;
  reward!: ItemPair[];
  icon!: number;
}

/** Tasks of a region: next task, description, completion condition, reward, score and jump. */
export class VQAreaTask extends Base {
  id!: number;
  area!: number;
  next!: number | null;
  task_desc!: string;
  achieve_type!: number;
  sub_type!: number;
  param1!: number;
  param2!: number | null;
  reward!: ItemPair[];
  score!: number;
  jump_id!: number;
}

/** Bosses of the boss-wanted mode. */
export class VQBossWanted extends Base {
  id!: number;
  name!: string;
  bossType!: number;
  lock_img!: string;
  unlock_img!: string;
  level!: number;
  unlock!: number[];
  unlock_desc!: string;
  cost!: ItemPair[];
  unlock_progress!: number;
  type!: number;
  roomId!: number;
  mainLevelId!: number;
  port!: number;
  boss_id!: number;
  model!: number;
  des!: string;
  reward!: ItemPair[];
  reward1!: Drop[];
  need!: number;
  deupty_rate!: string;
  probability!: ItemPair[];
  soundId!: number;
  skip!: number;
  power!: number;
  quality!: number;
  daily_reward!: ItemPair[];
  player_level!: number;
}

/** Chapter goals. */
export class VQChapterObjective extends Base {
  id!: number;
  chapterID!: number;
  type!: number;
  followChapter!: number;
  reword!: ItemPair[];
  item!: ItemKey;
  boss!: number | null;
  floorNum!: number;
  name!: string;
  beizhu!: string;
}

/** Daily exploration rewards: count, reward, mail. */
export class VQDailyExplore extends Base {
  id!: number;
  daily_num!: number;
  reward!: ItemPair[];
  mail!: number;
}

/** Partner dispatch tasks. */
export class VQExplorationTask extends Base {
  id!: number;
  type!: number;
  name!: string;
  pic!: string;
  des!: string;
  time!: number;
  reward!: ItemPair[];
  friendshipNum!: number;
  friendshipSign!: number[];
  signNum!: number;
  rewardUp!: number;
  exSuccessRate!: number;
  weight!: number;
  playerlv!: number;
  defaultSuccessRate!: number;
}

/** Bounty targets of each land and stage, with boss fight. */
export class VQMonsterReward extends Base {
  id!: number;
  geoId!: number;
  groupId!: number;
  bossFightId!: number;
  ifBoss!: number;
  reward!: ItemPair[];
  playerLevel!: number;
  killPower!: number;
  consume!: ItemPair[];
  name!: string;
}

/** Two dialogs of each bounty stage of a land. */
export class VQMonsterRewardDialog extends Base {
  id!: number;
  geoId!: number;
  groupId!: number;
  dialog1!: string;
  dialog2!: string;
}

/** Tasks of each player level. */
export class VQPlayerlevelTask extends Base {
  id!: number;
  level!: number;
  next!: number;
  task_desc!: string;
  achieve_type!: number;
  sub_type!: number;
  param1!: number;
  param2!: number;
  reward!: ItemPair[];
  score!: number;
  jump_id!: number;
}

/** Main-line and side tasks. */
export class VQTask extends Base {
  id!: number;
  next!: number | null;
  task_type!: number;
  unlock!: number | null;
  achieve_type!: number;
  sub_type!: number;
  param1!: number;
  param2!: number;
  desc!: string;
  reward!: ItemPair[] | null;
  direction!: number;
  panel!: number | null;
  chapter_id!: number | null;
  if_showProcess!: number;
  processBase!: number | null;
  params!: number[] | null;
  task_title!: string;
  if_lock!: number | null;
  dialog_id!: number[] | null;
}

/** Tasks of the Mojin line: completion condition, description, reward and direction. */
export class VQTaskMojin extends Base {
  id!: number;
  achieve_type!: number;
  sub_type!: number;
  param1!: number;
  param2!: number;
  desc!: string;
  reward!: ItemPair[];
  direction!: number;
}

/** Weekly tasks and weekly score boxes. */
export class VQWeekTask extends Base {
  id!: number;
  name!: string;
  type!: number;
  max!: number;
  reward!: ItemPair[];
  moduleID!: number | null;
  openID!: number | null;
  show!: number;
}

/** Steps of task guidance: next step, step group, scene and novice value. */
export class VqTaskGuide extends Base {
  id!: number;
  nextId!: number;
  stepId!: number;
  sceneName!: string;
  novice_value!: (number | string)[];
}
