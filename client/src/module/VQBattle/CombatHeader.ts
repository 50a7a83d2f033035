import { timer } from "../../../../engine";
import { zvCfg } from "../../../cfg/zvCfg";
import { ActorType, Camps } from "../../../message/enums";
import type { TeamLineHead, UI_CombatView } from "../../../res/ui/VQBattle";
import { colours } from "../../../res/ui/VQCommon";
import { FUIBase } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQMapBossSetTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { getActorName } from "../../utils/VQViewUtils";
import { getCol } from "../combat/logic";
import { type Actor, type CombatPlayer, findActor, getLogicRound } from "../combat/playback";
import { type BattleWorld, WorldFlags } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";
import { ArenaMgr } from "../VQArena/ArenaMgr";
import { fightersOf, leaderOf, showLeader } from "./actorLooks";

/** The clock only tells the time; the rounds end a fight. A full camp with helpers takes 16 seconds for one. */
const CLOCK_MS_A_ROUND = 20_000;
const NAME_LETTERS = 4;
/** A bar closes this part of its gap in a millisecond. */
const BAR_EASE = 0.012;
const COUNTER_MS = 900;
/** The columns of the board as they lie on the screen, from the top. */
const LANES = [2, 1, 3];

/** The `userdata` of a team's fight against its boss. */
export interface TeamBossData {
  cfg?: { name: string };
  maxScore?: number;
  /** Whose life the bar tells. Without him it is the whole camp's. */
  bossUID?: number;
  /** Who goes in one after another. */
  team?: readonly LinePlayer[];
}

export interface LinePlayer {
  nickname: string;
  headIcon: number;
  cLv: number;
  /** 0 where it is not known. */
  lv: number;
  curTitle: number;
  sex: number;
}

/** What the battle screen tells of the fight as a whole: sides, round, clock, a team and its boss. */
export abstract class CombatHeader extends FUIBase<UI_CombatView> {
  /** There from `onEnable` on. */
  _world!: BattleWorld;
  /** Milliseconds left on the clock. */
  _time = 0;

  private shownRound = -1;

  protected get player(): CombatPlayer {
    return this._world.player;
  }

  protected get isTeamBoss(): boolean {
    return this._world.options.fightSign === WorldFightSign.TeamBoss;
  }

  private get teamBoss(): TeamBossData {
    return this._world.options.userdata ?? {};
  }

  /** What the mode calls the team's boss, where that is not his own name. */
  protected get bossName(): string | undefined {
    return this.isTeamBoss ? this.teamBoss.cfg?.name : undefined;
  }

  getRoundMax(): number {
    const { fightSign, roundMax } = this._world.options;
    const hasTeamLimit = this.isTeamBoss || fightSign === WorldFightSign.NPCTeam;
    const teamLimit = hasTeamLimit ? VQMapBossSetTbl.getCfg(1)?.limit_fighttime : undefined;
    return roundMax ?? teamLimit ?? zvCfg.ROUND_MAX;
  }

  updateTime(dt: number): void {
    this._time = Math.max(0, this._time);
    this.ui.m_time.text = StringUtils.formatMillisecond(this._time);
    if (this._time > 0) this._time -= dt;
  }

  initTeamBoss(): void {
    const { m_team_boss_hp: bar, m_team_damage_max: best } = this.ui;
    const { cfg, maxScore } = this.teamBoss;
    if (cfg) bar.m_name.text = cfg.name;
    best.visible = this.ui.m_team_best.visible = Boolean(maxScore);
    best.text = StringUtils.convertNum(maxScore ?? 0);
    ResManager.getResAndPlayGloader(bar.m_effect, "Effect", "VQBossHPBarEffect");
  }

  getTeamLineActors(col: number): Actor[] {
    return fightersOf(this.player, Camps.Blue)
      .filter(({ initParams, pos }) => initParams.type !== ActorType.Monster && getCol(pos) === col)
      .sort((a, b) => a.initParams.pos - b.initParams.pos);
  }

  renderQLHead(head: TeamLineHead, player: LinePlayer | undefined): void {
    head.visible = player !== undefined;
    if (!player) return;
    const letters = Array.from(player.nickname);
    const isLong = letters.length >= NAME_LETTERS;
    head.m_name.text = isLong ? `${letters.slice(0, NAME_LETTERS).join("")}…` : player.nickname;
    head.m_head.setHeroHead(player.headIcon, player.lv, player.curTitle, player.sex);
  }

  protected hasFlag(flag: WorldFlags): boolean {
    return ((this._world.options.flags ?? WorldFlags.None) & flag) !== 0;
  }

  protected initHeader(): void {
    this.ui.m_isTeamBoss.selectedIndex = this.isTeamBoss ? 1 : 0;
    if (this.isTeamBoss) this.initTeamBoss();
    if (this._world.options.fightSign !== WorldFightSign.ArenaReplay) return;
    const { blueArenaScore, redArenaScore } = ArenaMgr.inst;
    this.ui.m_blueScore.set({ text: `积分 ${blueArenaScore}`, visible: true });
    this.ui.m_redScore.set({ text: `积分 ${redArenaScore}`, visible: true });
  }

  /** For each fight of several in a row. */
  protected showSides(): void {
    const { ui, player } = this;
    const enemy = leaderOf(player, Camps.Red);
    // Back from the background some rounds are over.
    const roundsOver = Math.max(0, getLogicRound(player) - 1);
    this._time = (this.getRoundMax() - roundsOver) * CLOCK_MS_A_ROUND;
    showLeader(ui.m_blue, leaderOf(player, Camps.Blue));
    showLeader(ui.m_red, enemy);
    if (enemy) ui.m_team_boss_hp.m_name.text ||= getActorName(enemy.initParams);
    this.updateSides(Infinity);
    this.updateTeamBoss(Infinity);

    const team = this.isTeamBoss ? this.teamBoss.team : undefined;
    const fighting = this._world.curPlayerIndex;
    // Titles are wider than the heads that stand side by side here.
    const players =
      team?.map((one) => ({ ...one, curTitle: 0 })) ??
      LANES.map((col) => playerOf(this.getTeamLineActors(col)));
    for (const [at, head] of [ui.m_line0, ui.m_line1, ui.m_line2].entries()) {
      this.renderQLHead(head, players[at]);
      // Of a team that goes in one after another, whoever does not fight now.
      head.tint = !team || at === fighting ? "#FFFFFF" : colours.inTheDark;
      head.grayed = team !== undefined && at < fighting;
    }
    // One alone stands at the top already.
    ui.m_teamHeads.visible = players.filter(Boolean).length > 1;
  }

  protected updateSides(dt: number): void {
    easeBar(this.ui.m_blue.m_hp, fightersOf(this.player, Camps.Blue), dt);
    easeBar(this.ui.m_red.m_hp, fightersOf(this.player, Camps.Red), dt);
    const round = Math.max(1, getLogicRound(this.player));
    if (round === this.shownRound) return;
    if (this.shownRound > 0) this.ui.m_newRound.play();
    this.shownRound = round;
    this.ui.m_round.text = `${round}/${this.getRoundMax()}`;
  }

  protected updateTeamBoss(dt: number): void {
    const { m_hp, m_percent } = this.ui.m_team_boss_hp;
    const boss = findActor(this.player, this.teamBoss.bossUID ?? 0);
    easeBar(m_hp, boss ? [boss] : fightersOf(this.player, Camps.Red), dt);
    m_percent.text = `${Math.ceil(m_hp.value)}%`;
  }

  protected onNextFightCounter(seconds: number): void {
    const { m_next, m_counter } = this.ui;
    m_counter.text = String(seconds);
    m_next.visible = true;
    timer.once(COUNTER_MS, this, () => (m_next.visible = false));
  }
}

/** It shows their life in percent. */
export function easeBar(bar: { value: number }, actors: readonly Actor[], dt: number): void {
  let [hp, hpMax] = [0, 0];
  for (const actor of actors) {
    hp += Math.max(0, actor.hp);
    hpMax += actor.hpMax;
  }
  const percent = hpMax > 0 ? (100 * hp) / hpMax : 0;
  const gap = percent - bar.value;
  if (gap === 0) return;
  bar.value = Math.abs(gap) < 0.2 ? percent : bar.value + gap * Math.min(1, dt * BAR_EASE);
}

function playerOf(line: Actor[]): LinePlayer | undefined {
  for (const { initParams: hero } of line) {
    if (hero.type !== ActorType.Hero) continue;
    const { name: nickname, headIcon, moJinLv: cLv, level: lv } = hero;
    return { nickname, headIcon, cLv, lv, curTitle: 0, sex: hero.showPlayerArgs.sex };
  }
  return undefined;
}
