/*
 * Draws the gate with its boss, his life, the opening hours and the team, and starts either a
 * fight with guild mates or a room of real players. The state lives in the manager; its event
 * leads to `redraw`, which reads everything anew. The view itself remembers only what it last
 * displayed, so that models are not rebuilt and the boss is not asked for at every event. A
 * countdown calls `redraw` when the gate opens or closes, as no message from the server is needed
 * for that.
 */
import { eTeambattleType } from "../../../message/enums";
import { type GateSlot, UI_VQGuildForbiddenLandView } from "../../../res/ui/VQGuildForbiddenLand";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQGuildForbiddenLandBossSetTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { showLocalPlayer, showMonster, showPlayer } from "../../utils/VQViewUtils";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { showRuleText } from "../Tips/showRules";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { whyTooFew } from "../VQGuildBoss/rules";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { FGFightForbiddenLand } from "./FGFightForbiddenLand";
import {
  attemptsADay,
  LAND_GATE,
  openHours,
  TEAM_SIZE,
  whyAsleep,
  whyNoVisit,
  whyTeamWaits,
} from "./rules";
import { VQGuildForbiddenLandMgr } from "./VQGuildForbiddenLandMgr";

const BOSS_SCALE = 1.1;
const HERO_SCALE = 0.62;

/** The gate, who sits in it, and the three who have come to talk to him. */
export class VQGuildForbiddenLandView extends FUIBase<UI_VQGuildForbiddenLandView> {
  static override ui = UI_VQGuildForbiddenLandView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_GUILD_FORBIDDEN_LAND_BOSS_INFO];

  private wasOpen = false;
  /**
   * 0 stands for an empty stage.
   */
  private shownMonster = 0;
  /**
   * The username whose model stands in each slot; a slot without an entry counts as empty.
   */
  private readonly seated = new Map<GateSlot, string>();

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offer(this, ui.m_btn_fight, this.whyNoFight, this.onFight);
    offer(this, ui.m_btn_team, this.whyNoVisit, this.openRoom);
    // The middle slot is left out because it holds the player himself, who can't be exchanged.
    for (const slot of [ui.m_slot0, ui.m_slot2]) slot.onClick(this, this.openMates);
    ui.m_btn_rank.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildForbiddenLandRankView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_info.onClick(this, () =>
      showRuleText("禁地的规矩", VQGuildForbiddenLandBossSetTbl.getCfg(1)?.game_describe ?? ""),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    if (!VQFunctionOpenMgr.ins.isOpen(LAND_GATE, true)) return this.close();
    VQGuildForbiddenLandMgr.ins.askCandidates();
    // Reset so that the `redraw` below takes an open gate for newly opened and asks for the boss
    // each time the view is enabled.
    this.wasOpen = false;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const land = VQGuildForbiddenLandMgr.ins;
    const { row, life } = land;
    const isOpen = VQGuildForbiddenLandMgr.checkFLFight();
    // Asked only on the change from closed to open. The answer raises the event that leads back
    // here, so without `wasOpen` each answer would cause the next request.
    if (isOpen && !this.wasOpen) land.sendFLInfo();
    this.wasOpen = isOpen;
    ui.m_isOpen.selectedIndex = Number(isOpen);
    ui.m_left.setVars({ left: land.attemptsLeft, total: attemptsADay() });
    ui.m_week.setVars({ own: StringUtils.convertNum(land.weekHarm) });
    ui.m_name.title = row?.name ?? "";
    ui.m_hp.max = 100;
    // Rounded up, so a bar that is nearly gone doesn't look empty: 1 of 10,000 left gives 0.01 and
    // shows as 1.
    ui.m_hp.value = Math.ceil(life.left * 100);
    ui.m_bars.setVars({ count: life.bars });
    ui.m_rewards.show(row?.boss_reward_show);
    this.showHours(isOpen);
    this.showTeam();
    // While he rests the stage is empty, even if the manager still knows his row.
    const monster = isOpen ? (row?.monster_show ?? 0) : 0;
    // Leaves early when the model is unchanged; whatever must be refreshed on every call belongs
    // above this line.
    if (this.shownMonster === monster) return;
    this.shownMonster = monster;
    ui.m_stage.removeChildren(true);
    if (monster) void showMonster(monster, ui.m_stage, BOSS_SCALE);
  }

  private showHours(isOpen: boolean): void {
    const { startTime, endTime } = openHours(ServerTime.serverTime);
    // With hours from 10:00 to 22:00, at 04:00 it counts to 10:00:01 of the same day, and at 23:00
    // to 10:00:01 of the next. While the gate is open it counts to 22:00 itself, as he already
    // rests at that second.
    const next = ServerTime.serverTime <= startTime ? startTime : startTime + SECONDS_PER_DAY;
    // At the very moment he still rests.
    this.ui.m_opens.until(isOpen ? endTime : next + 1, { onEnd: () => this.redraw() });
  }

  private showTeam(): void {
    const { m_slot0, m_slot1, m_slot2 } = this.ui;
    const { mates } = VQGuildForbiddenLandMgr.ins;
    this.seat(m_slot1, DC.selfVo.username, DC.selfVo.nickname);
    // The mates sit on both sides of the player: the first in slot 0, the second in slot 2. A
    // missing mate passes an empty name, which clears the seat.
    for (const [at, slot] of [m_slot0, m_slot2].entries()) {
      const mate = mates.at(at);
      this.seat(slot, mate?.username ?? "", mate?.nickname ?? "");
    }
  }

  private seat(slot: GateSlot, username: string, nickname: string): void {
    slot.m_state.selectedIndex = Number(username !== "");
    slot.m_name.text = nickname;
    // State and name are set on every call, but the model is rebuilt only when somebody else takes
    // the seat.
    if ((this.seated.get(slot) ?? "") === username) return;
    this.seated.set(slot, username);
    slot.m_hero.removeChildren(true);
    // `mates` leaves out the player, so a name that is not found there is his own and gets the
    // local model. An empty name leaves the slot bare.
    const mate = VQGuildForbiddenLandMgr.ins.mates.find((one) => one.username === username);
    if (mate) void showPlayer(slot.m_hero, mate, HERO_SCALE);
    else if (username) void showLocalPlayer(slot.m_hero, HERO_SCALE);
  }

  private openMates(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildForbiddenLandMateView, {
      showAni: enumWindowAniType.Scale,
    });
  }

  /** A room of real players, who set out together. */
  private openRoom(): void {
    const { flCfgId } = VQGuildForbiddenLandMgr.ins;
    // The id is 0 until the boss info has come, and no room is created before that.
    if (flCfgId > 0) VQTeamCtrl.rTeamCreate(eTeambattleType.forbiddenLandBoss, flCfgId);
  }

  private whyNoVisit(): string | undefined {
    return whyAsleep(ServerTime.serverTime) ?? whyNoVisit(VQGuildForbiddenLandMgr.ins.attempts);
  }

  private whyNoFight(): string | undefined {
    const hasRoom = VQTeamCtrl.data.getRoom()?.type === eTeambattleType.forbiddenLandBoss;
    const members = VQGuildForbiddenLandMgr.ins.mates.length + 1;
    // The first reason wins: the hours, then the day's attempts, then a waiting room, and the size
    // of the team last. The player counts as a member, so two mates make the three.
    return this.whyNoVisit() ?? whyTeamWaits(hasRoom) ?? whyTooFew(members, TEAM_SIZE);
  }

  private onFight(): void {
    const { flCfgId } = VQGuildForbiddenLandMgr.ins;
    // Made at the moment of the press, because the fight notes the week's damage when it is
    // constructed.
    VQServerCombatMgr2.ins.begin(new FGFightForbiddenLand(flCfgId));
  }
}
