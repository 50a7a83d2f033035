/** The numbers and words that rise over figures, in battles and in the exploration scene. */
import { type DisplayNode, packages, type Transition, tweenMs, type UI } from "../../../../engine";
import { DamageOrHealType } from "../../../message/enums";
import type * as VQDamageNumber from "../../../res/ui/VQDamageNumber";
import { single } from "../../single";
import { StringUtils } from "../../utils/StringUtils";

const PACKAGE = "VQDamageNumber";
const ABBREVIATED_FROM = 1_000_000;
const MOST_QUEUED = 32; // older ones would tell of blows long past
/** A figure sways: texts that start within it of each other rise over the same one. */
const SAME_COLUMN = 40;
const MAKE_WAY_MS = 80;
/** A line's box is larger than its letters. */
const SNUG = 0.85;

export enum TextTypes {
  Normal,
  Crit,
  /** A blow against the element that the attacker restrains. */
  Restrain,
  RestrainCrit,
  Heal,
  /** Words: neutral, good for their bearer, bad for him. */
  Text,
  Good,
  Bad,
  /** The name of a skill; the prefix is the address of its icon. */
  Skill,
}

export enum TextDamageType {
  None,
  Fire,
  Ice,
  Wind,
}

export enum TextResType {
  Damage = 1,
  Icon,
  Text,
}

interface TextRequest {
  parent: DisplayNode;
  x: number;
  y: number;
  type: TextTypes;
  value: number | string;
  textDamageType: TextDamageType;
  prefix: string;
  scale: number;
}

const VIEW_NAMES: Record<number, string | undefined> = {
  [TextResType.Damage]: "DamageNumber_damage",
  [TextResType.Icon]: "DamageNumber_icon",
  [TextResType.Text]: "DamageNumber_text",
};

const DAMAGE_TYPES: Record<number, DamageOrHealType | undefined> = {
  [TextDamageType.Fire]: DamageOrHealType.BaiShou_Huo,
  [TextDamageType.Ice]: DamageOrHealType.ShenJi_Bing,
  [TextDamageType.Wind]: DamageOrHealType.GuLing_Feng,
};

const WORD_PAGES: Record<number, "heal" | "plain" | "good" | "bad" | undefined> = {
  [TextTypes.Heal]: "heal",
  [TextTypes.Text]: "plain",
  [TextTypes.Good]: "good",
  [TextTypes.Bad]: "bad",
};

type RisingText = UI<
  | typeof VQDamageNumber.DamageNumber_damage
  | typeof VQDamageNumber.DamageNumber_icon
  | typeof VQDamageNumber.DamageNumber_text
>;

/** What rises on one layer, the oldest first, each with the height at which it is to start. */
type Group = Map<RisingText, number>;

class GCombatText {
  init = false;
  loading = false;
  queue: TextRequest[] = [];
  readonly groups = new WeakMap<DisplayNode, Group>();
}

/** The point is the text's middle. Until the package is there the text waits. */
export function showText(
  parent: DisplayNode,
  x: number,
  y: number,
  type: TextTypes,
  value: number | string,
  textDamageType = TextDamageType.None,
  prefix = "",
  scale = 1,
): void {
  const request = { parent, x, y, type, value, textDamageType, prefix, scale };
  const { init, queue } = single(GCombatText);
  if (init) return show(request);
  if (queue.push(request) > MOST_QUEUED) queue.shift();
  loadCombatText();
}

/** For whoever knows that numbers are about to come. After a failure the next call tries again. */
export function loadCombatText(): void {
  const state = single(GCombatText);
  if (state.init || state.loading) return;
  state.loading = true;
  void packages.load(PACKAGE).then((isLoaded) => {
    state.loading = false;
    onPackageLoaded(isLoaded ? [PACKAGE] : []);
  });
}

export function onPackageLoaded(pkgs: readonly string[]): void {
  if (!pkgs[0]) return;
  const state = single(GCombatText);
  state.init = true;
  state.loading = false;
  state.queue.splice(0).forEach(show);
}

export function clearTextGroup(layer: DisplayNode): void {
  const state = single(GCombatText);
  for (const text of state.groups.get(layer)?.keys() ?? []) text.dispose();
  state.groups.delete(layer);
  state.queue = state.queue.filter(({ parent }) => parent !== layer);
}

export function getViewName(type: TextResType): string {
  return VIEW_NAMES[type] ?? "";
}

export function formatValue(value: number | string): string {
  const isLong = typeof value === "number" && value >= ABBREVIATED_FROM;
  return isLong ? StringUtils.convertNum(value) : String(value);
}

export function getDamageType(textDamageType: TextDamageType): DamageOrHealType {
  return DAMAGE_TYPES[textDamageType] ?? DamageOrHealType.None;
}

function show(request: TextRequest): void {
  const { parent, x, y, type, scale } = request;
  if (parent.destroyed) return;
  const { groups } = single(GCombatText);
  const group: Group = groups.get(parent) ?? new Map();
  groups.set(parent, group);

  const make = type === TextTypes.Skill ? skillName : WORD_PAGES[type] ? words : damage;
  const [text, transition] = make(request);
  parent.addChild(text).setXY(x, y).setScale(scale);
  if (type !== TextTypes.Skill) makeWay(text, group);
  group.set(text, y);
  transition.play(() => {
    group.delete(text);
    text.dispose();
  });
}

/**
 * What still rises over the same figure goes up, so that the new text covers none of it; so does what is
 * too wide beside it, as over two who stand close together.
 */
function makeWay(text: RisingText, group: Group): void {
  let [below, y] = [text, text.y];
  for (const [other, place] of [...group].reverse()) {
    const reach = Math.max(SAME_COLUMN, ((widthOf(other) + widthOf(text)) / 2) * SNUG);
    if (Math.abs(other.x - text.x) > reach) continue;
    const gap = ((lineOf(other) + lineOf(below)) / 2) * SNUG + other.m_body.offsetY * other.scaleY;
    // One far below rises over the next row.
    if (place <= y - gap || place >= text.y + lineOf(text)) continue;
    [below, y] = [other, y - gap];
    tweenMs.to(other, { y }, MAKE_WAY_MS);
    group.set(other, y);
  }
}

const lineOf = ({ m_body, scaleY }: RisingText) => m_body.height * scaleY;
const widthOf = ({ m_body, scaleX }: RisingText) => m_body.width * scaleX;

type Made = [text: RisingText, rise: Transition];

const create = (type: TextResType) => packages.createObject(PACKAGE, getViewName(type));

function damage({ type, value, textDamageType, prefix }: TextRequest): Made {
  const text = create(TextResType.Damage) as UI<typeof VQDamageNumber.DamageNumber_damage>;
  const isCrit = type === TextTypes.Crit || type === TextTypes.RestrainCrit;
  const isRestrain = type === TextTypes.Restrain || type === TextTypes.RestrainCrit;
  const element = getDamageType(textDamageType);
  const { m_normal: normal, m_crit: crit } = text;
  text.m_ifCrit.selectedIndex = Number(isCrit);
  text.m_ifRestrain.selectedIndex = Number(isRestrain);
  for (const part of [text.m_kezhi, normal, crit]) part.m_damageType.selectedIndex = element;
  if (isCrit) {
    const titles = [crit.m_title_crit, crit.m_title1_crit, crit.m_title2_crit, crit.m_title3_crit];
    titles[element].text = prefix + formatValue(value);
  } else {
    normal.m_prefix.text = prefix;
    normal.m_title.text = formatValue(value);
  }
  return [text, isCrit ? text.m_t1 : text.m_t0];
}

function words({ type, value, prefix }: TextRequest): Made {
  const text = create(TextResType.Text) as UI<typeof VQDamageNumber.DamageNumber_text>;
  text.m_type.selectedPage = WORD_PAGES[type] ?? "plain";
  text.m_prefix.text = prefix;
  text.m_title.text = formatValue(value);
  return [text, text.m_t0];
}

function skillName({ value, textDamageType, prefix }: TextRequest): Made {
  const text = create(TextResType.Icon) as UI<typeof VQDamageNumber.DamageNumber_icon>;
  text.m_type.selectedIndex = getDamageType(textDamageType);
  text.m_icon.url = prefix;
  text.m_title.text = formatValue(value);
  return [text, text.m_t0];
}
