/*
 * Shows the team's event as a page that must be touched, by a tap on the button or by a countdown
 * that runs out. Opening it draws the members and their health before the gain and starts a
 * one-second loop on the server's clock. The tap and the countdown both end in `onOkClick`, which
 * shows the gain and closes the page after a short rest. The caller's `onDone` runs from
 * `onDisable`, so the run goes on however the page was closed.
 */
import { type DisplayNode, timer } from "../../../../engine";
import { UI_VQTeamEvtTriggerView } from "../../../res/ui/VQTeamFight";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { type PlayerLook, showPlayer } from "../../utils/VQViewUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { memberHp } from "./memberHp";
import { showPercent, showTeamHead } from "./showTeamHead";

export interface TeamEvent {
  /** How many waves are over. */
  wave: number;
  /**
   * `addHp` is in hundredths of a percent: 2000 is shown as 20%. `quality` is lowered by one
   * before its colour is looked up.
   */
  event: readonly [addHp: number, quality: number, words: string];
  onDone: () => unknown;
}

const TOUCH_SECONDS = 10;
const HP_SECONDS = 0.5;
/** The bars are seen at rest before the page closes. */
const REST_MS = 1800;
const PERCENT = 100;
const RESTING = "idle3_a";

/** What waits at a fork, and does the whole team good. */
export class VQTeamEvtTriggerView extends FUIBase<UI_VQTeamEvtTriggerView> {
  static override ui = UI_VQTeamEvtTriggerView;
  override blockOther = true;

  _wave = 0;
  /** The server's time at which it is touched by itself. */
  _time = 0;

  private addHp = 0;
  private onDone: (() => unknown) | undefined;

  private get heads() {
    const { m_head0, m_head1, m_head2 } = this.ui;
    return [m_head0, m_head1, m_head2];
  }

  override onAwake(): void {
    this.ui.m_bg.url = "dynamic/ui/uibg/img_expdBless.png";
    this.ui.m_btn_ok.onClick(this, this.onOkClick);
  }

  override onEnable({ wave, event, onDone }: TeamEvent): void {
    const [addHp, quality, words] = event;
    const { ui } = this;
    this._wave = wave;
    this.addHp = addHp;
    this.onDone = onDone;
    // Counted in whole seconds of the server's clock: opened at 100, it is due at 110, and the
    // first text says 10s.
    this._time = ServerTime.serverTime + TOUCH_SECONDS;
    ui.m_place.title = VQTeamCtrl.getCurrTeamCfg()?.name ?? "";
    ui.m_btn_ok.enabled = true;
    this.heads.forEach((head, seat) => showTeamHead(head, seat, this.getHp(seat)));
    this.showMembers();
    ui.m_tip0.text = words;
    ui.m_tip0.color = ItemMgr.getQualityColor(quality - 1, true);
    E.ins.on(EventName.VQ_TEAM_ROOM_INVALID, this, () => this.close());
    timer.loop(1000, this, this.updateTime);
    this.updateTime();
  }

  override onDisable(): void {
    const { onDone } = this;
    // Cleared before the call, so that closing again from within `onDone` cannot run it twice.
    this.onDone = undefined;
    onDone?.();
  }

  updateTime(): void {
    const left = this._time - ServerTime.serverTime;
    if (left > 0) return void (this.ui.m_time.text = `${left}s 后将会自动触碰`);
    this.ui.m_time.text = "";
    timer.clear(this, this.updateTime);
    this.onOkClick();
  }

  onOkClick(): void {
    // The button's state is also the guard against a second run: a tap just before the countdown
    // ends would otherwise show the gain twice.
    if (!this.ui.m_btn_ok.enabled) return;
    this.ui.m_btn_ok.enabled = false;
    this.ui.m_time.text = "";
    timer.clear(this, this.updateTime);
    this.setTips(`全队恢复${this.addHp / PERCENT}%生命`, 2);
    this.onAddHp(this.addHp);
    timer.once(REST_MS, this, () => this.close());
  }

  /** Completes once the figure is seen, in all that he wears. */
  async refreshSk(ui: DisplayNode, player: PlayerLook, scale = 1): Promise<void> {
    const [hero] = await showPlayer(ui, player, scale);
    hero?.play(RESTING, true);
  }

  onAddHp(addHp: number): void {
    this.heads.forEach((head, seat) => {
      if (!head.visible) return;
      head.m_gain.text = `+${addHp / PERCENT}%`;
      // Worked out from the same wave as the bars drawn on opening, with the gain added, so the
      // bar moves from the old health to the new one once the gain's animation has played.
      const hp = this.getHp(seat, addHp);
      head.m_ani_gain.play(() => {
        head.m_hp.tweenValue(hp, HP_SECONDS);
        showPercent(head, hp);
      });
    });
  }

  getHp(heroIdx: number, addHp = 0): number {
    return memberHp(heroIdx, this._wave, addHp);
  }

  setTips(txt: string, q: number): void {
    const { m_tip1, m_ani_tip } = this.ui;
    m_tip1.text = txt;
    m_tip1.color = ItemMgr.getQualityColor(q - 1, true);
    m_ani_tip.play();
  }

  private showMembers(): void {
    const { m_hero0, m_hero1, m_hero2 } = this.ui;
    const members = VQTeamCtrl.data.getRoom()?.teamMembers ?? [];
    [m_hero0, m_hero1, m_hero2].forEach((place, seat) => {
      const user = members.at(seat);
      // A team of fewer than three leaves the later places empty.
      if (!user) return;
      const { username, sex, job: skinCloth, jobW: skinWeapon, skinWing } = user;
      void this.refreshSk(place, { username, sex, skinCloth, skinWeapon, skinWing });
    });
  }
}
