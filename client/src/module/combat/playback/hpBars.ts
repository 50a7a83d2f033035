/** The bars over the heads of a camp, and who stands in the light while a skill is cast. */
import type { DisplayNode, UIProgressBar } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { ActorType, BuffStatusType, Camps, MonsterSubType } from "../../../../message/enums";
import { BuffIcon, HPBoss, HPUnit } from "../../../../res/ui/VQBattleBar";
import { VQBuffTbl, VQMonsterTbl } from "../../../tbl";
import { showMonsterTitle } from "../../../utils/VQViewUtils/battleView";
import { isBigBoss } from "../../../utils/VQViewUtils/heroRecords";
import { type Actor, ActorEvents, ActorFlags, ActorHideFlags, type CombatPlayer } from "./records";

const MOST_BUFF_ICONS = 4;
/** The pale trail of a loss stands so long, and then closes at this share of the bar in a second. */
const TRAIL = { waitSeconds: 0.3, speed: 1.2 };
const BARS_A_FRAME = 2;
const DIMMED_ALPHA = 0.25;
/** The rage hangs below the life, into the room over the head. */
const RAGE_ROOM = 14;

export enum RecreateHPBarsFlags {
  None = 0,
  /** For a screen that has a bar of its own for the boss. */
  IgnoreBoss = 1,
}

export interface HPBar {
  actor: Actor;
  ui: HPUnit;
  /** On the playback's clock: when life was last lost, and when the bar was last updated. */
  hurtAt: number;
  updatedAt: number;
}

const flagsOfLists = new WeakMap<HPBar[], RecreateHPBarsFlags>();

export function getHPBarResName(type: ActorType, cfgID: number): string {
  return type === ActorType.GuildBoss || isBigBoss(type, cfgID) ? "HPBoss" : "HPUnit";
}

export function createHPBar(resName: string): HPUnit {
  return (resName === "HPBoss" ? HPBoss : HPUnit).create();
}

/** The bars lie in the player's root, and end with it. */
export function recreateHPBars(
  bars: HPBar[],
  player: CombatPlayer,
  _view: DisplayNode,
  camp: Camps,
  flags = RecreateHPBarsFlags.None,
): void {
  for (const { ui } of bars.splice(0)) ui.dispose();
  flagsOfLists.set(bars, flags);
  if (player.isReady) updateHPBars(bars, player, camp, []);
}

/** Summons get their bars here. A list that has never been recreated stays empty. */
export function updateHPBars(
  bars: HPBar[],
  player: CombatPlayer,
  camp: Camps,
  maskUIDs: readonly number[],
): void {
  const flags = flagsOfLists.get(bars);
  if (flags === undefined || player.destroyed) return;
  for (let at = bars.length - 1; at >= 0; at--)
    if (!player.actors.includes(bars[at].actor)) bars.splice(at, 1)[0].ui.dispose();
  // While nothing can be seen yet, their making is spread over frames.
  const most = player.isReady ? Infinity : bars.length + BARS_A_FRAME;
  for (const actor of player.actors) {
    if (actor.camp !== camp || !hasBar(actor, flags)) continue;
    let bar = bars.find((one) => one.actor === actor);
    if (!bar && bars.length >= most) continue;
    if (!bar) bars.push((bar = makeBar(player, actor)));
    updateBar(player, bar);
    bar.ui.alpha = isInTheDark(actor, maskUIDs) ? DIMMED_ALPHA : 1;
  }
}

/** While the list names anybody, the ground and all others are dark. */
export function updateActorsVisibility(
  player: CombatPlayer,
  maskUIDs: readonly number[],
  ...barLists: HPBar[][]
): void {
  player.targetShade = maskUIDs.length > 0 ? 1 : 0;
  // Those in the dark stay there until the shade has lifted.
  if (maskUIDs.length === 0 && player.shade > 0) return;
  for (const actor of player.actors) {
    if (isInTheDark(actor, maskUIDs)) actor.flags |= ActorFlags.Dimmed;
    else actor.flags &= ~ActorFlags.Dimmed;
  }
  for (const bars of barLists)
    for (const { ui, actor } of bars) ui.alpha = actor.flags & ActorFlags.Dimmed ? DIMMED_ALPHA : 1;
}

function isInTheDark({ initParams }: Actor, maskUIDs: readonly number[]): boolean {
  return maskUIDs.length > 0 && !maskUIDs.includes(initParams.uid);
}

function hasBar({ initParams, hideFlags }: Actor, flags: RecreateHPBarsFlags): boolean {
  const { type } = initParams;
  if (hideFlags & ActorHideFlags.Soul || type === ActorType.Partner || type === ActorType.Ghost)
    return false;
  return !(flags & RecreateHPBarsFlags.IgnoreBoss) || resNameOf(initParams) !== "HPBoss";
}

function resNameOf(record: Actor["initParams"]): string {
  return getHPBarResName(record.type, "cfgID" in record ? record.cfgID : 0);
}

function makeBar(player: CombatPlayer, actor: Actor): HPBar {
  const { initParams: record } = actor;
  const ui = player.barLayer.addChild(createHPBar(resNameOf(record)));
  ui.m_camp.selectedIndex = actor.camp === Camps.Blue ? 0 : 1;
  ui.m_shield.visible = false;
  if (record.type === ActorType.Monster && record.monsterTitle > 0) {
    const rank = (VQMonsterTbl.getCfg(record.cfgID)?.subType ?? 0) - MonsterSubType.Normal;
    showMonsterTitle(record.monsterTitle, rank, ui.m_rank);
    ui.m_rank.visible = rank > 0;
  }
  actor.events |= ActorEvents.BuffsChanged;
  return { actor, ui, hurtAt: 0, updatedAt: player.clock.time };
}

function updateBar({ clock: { time } }: CombatPlayer, bar: HPBar): void {
  const { actor, ui } = bar;
  const { sk, height } = actor.view;
  const life = actor.hp / actor.hpMax;
  const gauge = actor.camp === Camps.Blue ? ui.m_own : ui.m_enemy;
  if (life < gauge.value) bar.hurtAt = time;
  const closing = time - bar.hurtAt > TRAIL.waitSeconds ? (time - bar.updatedAt) * TRAIL.speed : 0;
  bar.updatedAt = time;
  fill(gauge, life);
  fill(ui.m_loss, Math.max(life, ui.m_loss.value - closing));
  fill(ui.m_shield, Math.min(1, actor.shield / actor.hpMax));
  fill(ui.m_rage, actor.rageMax > 0 ? actor.rage / actor.rageMax : 0);
  ui.m_shield.visible = actor.shield > 0;
  ui.visible = !!sk && actor.hideFlags === 0 && (life > 0 || time < actor.view.dieAnimEndTime);
  if (sk) ui.setXY(sk.x, sk.y - height + zvCfg.hpBarOffset + RAGE_ROOM);
  if (actor.events & ActorEvents.BuffsChanged) showBuffs(bar);
}

/** A gauge lays itself out anew whenever it is set. */
function fill(gauge: UIProgressBar, share: number): void {
  if (gauge.value !== share) gauge.value = share;
}

/** What it has for good would fill the row, and is left to the actor's info. */
function showBuffs({ actor, ui: { m_buffs: row } }: HPBar): void {
  actor.events &= ~ActorEvents.BuffsChanged;
  const shown = actor.buffs
    .flatMap(({ buffID, stackNum, statusType }) => {
      const cfg = VQBuffTbl.getCfg(buffID);
      const isPassing =
        statusType === BuffStatusType.Special
          ? !!cfg?.buffTime
          : statusType !== BuffStatusType.LastingGood;
      return cfg && isPassing ? { icon: cfg.icon, stackNum } : [];
    })
    .slice(0, MOST_BUFF_ICONS);
  while (row.numChildren > shown.length) row.removeChildAt(row.numChildren - 1, true);
  shown.forEach(({ icon, stackNum }, at) => {
    const cell = at < row.numChildren ? row.getChildAt(at) : row.addChild(BuffIcon.create());
    Object.assign(cell, {
      icon: `dynamic/icon/VQskill/${icon}.png`,
      text: stackNum > 1 ? `${stackNum}` : "",
    });
  });
}
