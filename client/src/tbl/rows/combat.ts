import { Base } from "../Base";
import type { AttrPair, Cell, ItemPair } from "../cells";

/** Texts on the curtain between scenes. */
export class VQBlackScreen extends Base {
  id!: number;
  title!: string | null;
  text!: string;
  time!: number;
}

/** Buffs: duration, stacking and trigger. */
export class VQBuff extends Base {
  id!: number;
  clone!: number | null;
  name!: string;
  desc!: string;
  tags!: number[] | null;
  isPositive!: boolean;
  isDispel!: boolean;
  statusType!: number;
  icon!: string;
  buffVFX!: string | null;
  buffVFXFirst!: number | null;
  buffVFXEndTime!: number | null;
  buffVFXYRatio!: number | null;
  buffVFXScale!: number | null;
  stackMax!: number;
  isRefresh!: boolean;
  buffTime!: number;
  dieingKeep!: boolean | null;
  ignStackCal!: boolean | null;
  eventSource!: number | null;
  triggerType!: number | null;
  triggerSubType!: number | null;
  triggerChance!: number[] | null;
  triggerSkillTag!: number[] | null;
  triggerSkillID!: number[] | null;
  triggerCD!: number | null;
  param1!: number | null;
  param2!: number | null;
  param3!: number | null;
  param4!: number[] | null;
}

/** One effect of a combat buff. */
export class VQBuffEffect extends Base {
  id!: number;
  effectID!: number;
  clone!: number | null;
  buffID!: number;
  index!: number;
  desc!: string | null;
  buffType!: number;
  auraType!: number;
  period!: number | null;
  basePoint!: number[];
  damageSource!: number | null;
  param1!: number[];
  param2!: number | null;
  param3!: number | null;
  param4!: (number | string)[];
  param5!: number | null;
  disable!: boolean | null;
  notes1!: string | null;
  notes2!: string | null;
}

/** Combat projectiles: flight and hit effects, survival and rotation flags. */
export class VQBullet extends Base {
  id!: number;
  loopVFX!: string;
  loopVFXScale!: number;
  hitVFX!: string;
  isSurviving!: number;
  canRotate!: number;
}

/** Camera-shake presets: angle, offsets, noise fade and frequency, power. */
export class VQCameraShake extends Base {
  id!: number;
  angleMax!: number;
  xOffsetMax!: number;
  yOffsetMax!: number;
  noiseFadeSpeed!: number;
  noiseFrequency!: number;
  shakePower!: number;
}

/** Restraint factors of one damage or heal element. */
export class VQCampRestraint extends Base {
  id!: number;
  damageBonus1!: number;
  damageBonus2!: number;
  damageBonus3!: number;
  damageBonus4!: number;
  cureBonus1!: number;
  cureBonus2!: number;
  cureBonus3!: number;
  cureBonus4!: number;
}

/** Chapter jump presets. */
export class VQChapterSkipGM extends Base {
  id!: number;
  chapter_id!: number;
  event_id!: number;
  level!: number;
  exp!: number;
  cultivationLevel!: number;
  guide_id!: number;
  task_id!: number;
  function_list!: number[] | null;
  item_list!: ItemPair[];
}

/** Advice buttons after a lost fight: jump module, button text, function id. */
export class VQFightFailedJump extends Base {
  id!: number;
  name!: string;
  type!: number;
  moduleID!: number;
  dec!: string;
  funid!: number;
}

/** A level to fight: monsters, background, reward, the next level. */
export class VQMainLevel extends Base {
  id!: number;
  name!: string;
  next_id!: number;
  need_grade!: number;
  needFight!: number;
  powerSupOn!: number;
  monsterGroup!: number;
  battleBg!: string;
  skip!: number;
  battleGuide!: [string, number] | null;
  reward!: ItemPair[] | null;
  mainLevelType!: number | null;
}

/** Extra rewards of main-line levels, with the land type and layer of each level. */
export class VQMainLevelExtrareward extends Base {
  task_id!: number;
  landtype!: number | null;
  landlayer!: number | null;
  extra_reward!: ItemPair[];
  extra_reward2!: ItemPair[];
}

/** Monsters. */
export class VQMonster extends Base {
  id!: number;
  name!: string;
  monsterType!: number;
  subType!: number;
  skin!: number;
  skinScale!: number;
  auraVFX!: string | null;
  auraScale!: number | null;
  natkSkillID!: number;
  skills!: number[];
  tags!: number[] | null;
  monsterLogo!: number;
  interacivetRadius!: number[] | null;
}

/** Monster attribute values by monster level, for normal. */
export class VQMonsterAttribute extends Base {
  level!: number;
  normal_type0!: AttrPair[];
  elite_type0!: AttrPair[];
  boss_type0!: AttrPair[];
  normal_type1!: AttrPair[];
  elite_type1!: AttrPair[];
  boss_type1!: AttrPair[];
  normal_type2!: AttrPair[];
  elite_type2!: AttrPair[];
  boss_type2!: AttrPair[];
  normal_type3!: AttrPair[];
  elite_type3!: AttrPair[];
  boss_type3!: AttrPair[];
}

/** Extra attributes that a monster group assigns. */
export class VQMonsterExtraAtt extends Base {
  id!: number;
  prop!: AttrPair[];
}

/** Monster groups of fights: monsters by position, titles, level, attribute adjustments. */
export class VQMonsterGroup extends Base {
  id!: number;
  group_id!: number;
  wave!: number;
  monster!: number[];
  monsterTitle!: number[];
  monsterLevel!: number;
  attAdj!: number;
  extraAttIDs!: number[] | null;
  uniqueAtt!: number[] | null;
  fakePower!: number;
  featureInfoPic!: string | null;
  mainSkil!: Cell;
  note1!: string | null;
}

/** Bounty levels: upgrade condition and daily reward. */
export class VQMonsterRewardLv extends Base {
  id!: number;
  lv!: number;
  upgrade_condition!: number;
  daily_reward!: ItemPair[];
}

/** Monster titles: name, quality, image. */
export class VQMonsterTitle extends Base {
  monsterTitle!: number;
  titleName!: string;
  quality!: number;
  titleImg!: string;
}

/** An NPC fighter that joins a team battle. */
export class VQNpcPartner extends Base {
  id!: number;
  name!: string;
  skinId!: number;
  npcHead!: string;
  lv!: number;
  grade!: number;
  combat_power!: number;
  natkSkillID!: number;
  skills!: number[];
  prop!: AttrPair[];
  pet!: ItemPair[];
}

/** Skills of the combat simulation. */
export class VQSkill extends Base {
  id!: number;
  clone!: number;
  name!: string;
  desc!: string | null;
  tags!: number[];
  costType!: number;
  costNum!: number;
  skillType!: number;
  isSpecialNATK!: number;
  isPassive!: number;
  isPositiveSkill!: number;
  firstCD!: number;
  CD!: number;
  gcd!: number;
  gcdCategory!: number;
  castOnCombatBegin!: number[];
  castOnAction!: number;
  fullCastSim!: number;
  notes1!: string | null;
}

/** How a skill looks and sounds. */
export class VQSkillClient extends Base {
  id!: number;
  name!: string;
  icon!: string;
  desc!: string;
  desc2!: string;
  action!: string | null;
  moveType!: number;
  castVFX!: string | null;
  castVFXScale!: number;
  bulletID!: number;
  hitVFX!: string | null;
  hitVFXScale!: number;
  campVFX!: string | null;
  campVFXScale!: number;
  multiHit!: number[];
  cameraShake!: number;
  launchVFXevent!: number;
  skillUIId!: number;
}

/** Effects of a skill: kind, target selection, base points, six parameters, disable flag. */
export class VQSkillEffect extends Base {
  id!: number;
  effectID!: number;
  clone!: number;
  skillID!: number;
  index!: number;
  desc!: string | null;
  skillType!: number;
  target!: number;
  multiTargetType!: number;
  targetOrder!: number;
  targetOrder2!: number;
  targetNumLimit!: number;
  range!: number;
  basePoint!: number[];
  param1!: number[];
  param2!: number;
  param3!: number;
  param4!: number[];
  param5!: number;
  param6!: number;
  disable!: boolean;
  notes1!: string | null;
  notes2!: string | null;
}

/** Cut-in presentation of a skill cast in battle: images, icon, position, play mode, effect. */
export class VQSkillUI extends Base {
  id!: number;
  textImage!: string;
  backgroundImage!: string;
  bustimage!: string | null;
  skillicon!: string;
  playPosition!: number;
  playType!: number;
  vfx!: string;
}

/** Attributes that a monster group adds to one monster. */
export class VQUniqueAtt extends Base {
  id!: number;
  name!: string;
  prop!: AttrPair[];
}
