import { Base } from "../Base";
import type { AttrPair, Pair } from "../cells";

/** Server name ranges. */
export class ServerName extends Base {
  id!: number;
  startId!: number;
  endId!: number;
  name!: string;
}

/** Reminders that a player can subscribe to. */
export class Subscribe extends Base {
  id!: number;
  channel!: number;
  title!: string;
  send_date!: number[];
  send_time!: number;
  key1!: string;
  content1!: string;
  key2!: string;
  content2!: string;
}

/** Expression bubbles. */
export class VQBubbleFacil extends Base {
  id!: number;
  text!: string;
  icon!: string;
}

/** Chat bubble backgrounds: image, unlock, texts, granted attributes and colour. */
export class VQChatBg extends Base {
  id!: number;
  ChatBg_id!: string;
  unlock!: number;
  des!: string;
  ChatBg_des!: string;
  have_prop!: AttrPair[] | null;
  have_des!: string | null;
  color!: string;
}

/** Texts of the rules windows. */
export class VQDescribe extends Base {
  id!: number;
  type!: number;
  title!: string;
  heads!: string[] | null;
  text!: string | null;
}

/** Dialog lines: source, text, title, side, look and sound. */
export class VQDialog extends Base {
  id!: number;
  origin!: number | null;
  dialog!: string;
  title!: string | null;
  orientation!: number;
  colorArr!: string[] | null;
  height!: number | null;
  imgArr!: string[] | null;
  emojiArr!: string[] | null;
  soundId!: number | null;
}

/** Dialog groups: their lines and whether completion is recorded. */
export class VQDialogGroup extends Base {
  id!: number;
  dialog_id!: number[];
  record!: number | null;
  notes!: string;
}

/** Faces for the chat. */
export class VQFacialExpression extends Base {
  id!: number;
  name!: string;
  res!: string;
}

/** One jump target (a screen the player can be sent to). */
export class VQGamePanel extends Base {
  id!: number;
  name!: string;
  desc!: string;
  data!: (number | string)[];
  funid!: number;
  mainv!: string | null;
  log!: string;
  icon!: string;
}

/** Tutorial pages of the play modes: mode kind, group, step, name, picture name and text. */
export class VQGameplayTutorial extends Base {
  id!: number;
  type!: number;
  group!: number;
  step!: number;
  name!: string;
  picname!: string;
  desc!: string;
}

/** Head portraits: image, unlock, texts and sex. */
export class VQHead extends Base {
  id!: number;
  head_id!: string;
  unlock!: number;
  des!: string;
  head_des!: string;
  sex!: number;
}

/** Head frames: image, unlock, texts, granted attributes, time limit and duration, and effect. */
export class VQHeadFrame extends Base {
  id!: number;
  frame_id!: string;
  unlock!: number;
  des!: string;
  frame_des!: string;
  have_prop!: AttrPair[];
  have_des!: string;
  if_limit!: number;
  duration!: number;
  eff!: string | null;
}

/** Head titles: image, name, texts, time limit and duration, granted attributes, privilege. */
export class VQHeadTitle extends Base {
  id!: number;
  title_id!: string;
  title_name!: string;
  des!: string;
  if_limit!: number;
  duration!: number;
  have_prop!: AttrPair[];
  privilege_id!: number | null;
  have_des!: string;
  type!: number;
  order!: number;
  is_show!: number;
  show_plan!: number;
  frame!: number;
  quality!: number;
}

/** Achievements that grant titles: kind, three parameters, description, reward and group. */
export class VQHeadTitleAchievenment extends Base {
  id!: number;
  type!: number;
  param1!: number;
  param2!: number;
  param3!: number;
  desc!: string;
  reward!: number;
  group!: number;
}

/** One marquee notice. */
export class VQNotice extends Base {
  id!: number;
  moduleID!: number;
  dm!: number;
  model!: number;
  text!: string;
  priority!: number;
  addtext!: string | null;
  type!: number;
  show!: number;
}

/** Steps of the novice guide and the module guides. */
export class VQNoviceGuide extends Base {
  id!: number;
  stepid!: number;
  recordStep!: number;
  guidance_type!: number;
  canSkip!: number;
  trigger_value!: (number | string)[];
  skip_value!: (number | string)[];
  novice_type!: number;
  novice_value!: (number | string)[];
  add_dialog_id!: number;
  pointer_angle!: number;
  dialog_deviation!: Pair;
  switch!: number;
  sceneName!: string;
  reserveSceneName!: string[] | null;
  func_open!: number | null;
  bubble_hints!: string | null;
  sound_id!: number | null;
  bg!: string | null;
  dialog_bg!: string | null;
}

/** An NPC: name, resource, portrait icon, sound, model and skin with its scale. */
export class VQNpc extends Base {
  npc_id!: number;
  name!: string;
  res!: string;
  icon!: string;
  sound_id!: number | null;
  modelres!: string;
  skin!: number;
  skinScale!: number;
  skinRes!: string;
}

/** One survey question. */
export class VQQuestion extends Base {
  id!: number;
  group!: number;
  type!: number;
  question!: string;
  answer1!: string | null;
  answer2!: string | null;
  answer3!: string | null;
  answer4!: string | null;
  answer5!: string | null;
  answer6!: string | null;
  answer7!: string | null;
  answer8!: string | null;
  answer9!: string | null;
  answer10!: string | null;
  answer11!: string | null;
  answer12!: string | null;
  turn!: string | null;
}
