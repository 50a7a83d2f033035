/*
 * Shows the door of one silent tower at a time and starts its fights, by hand or by a countdown.
 * The selected tab decides the tower, and all else is read from the manager through it. The
 * automatic challenge lives in VQFightMgr and in the manager's challengedId, so it outlasts the
 * view, while the countdown belongs to the view alone. A check that runs four times a second
 * starts the countdown whenever the door is open, on top and no fight is on; its last tick takes
 * the same path as a tap on the button.
 */
import { timer } from "../../../../../engine";
import { FairyTower, FairyTowerQuickFightC2GS } from "../../../../message/game/FairyMsg";
import { UI_VQMuteTowerEnterView } from "../../../../res/ui/VQMuteTower";
import { askRecord } from "../../../manager/ask";
import { GSMIns } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { VQMuteTowerTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { ServerTime } from "../../../utils/ServerTime";
import { showMonster } from "../../../utils/VQViewUtils";
import { VQServerCombatMgr } from "../../combat/server-combat";
import { VQFightMgr } from "../../VQFight/VQFightMgr";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { floorToFight, isTowerOpen, openingOf, sweepableFloors } from "../rules/climb";
import { nodesOf } from "../rules/tower";
import { BOOK_TYPES } from "../VQYaoMimgLuData";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";
import { towerName } from "./books";

const AUTO_TITLE = "开启自动挑战";
/**
 * The zero is shown for a second as well, so a fight starts six seconds after the countdown
 * appears.
 */
const COUNTDOWN_SECONDS = 5;
/** So often the screen looks whether a fight is over and the next countdown is due. */
const CHECK_MS = 250;
const KEEPER_SCALE = 2.2;

/** The door of one tower: the floor to fight, the track of node rewards, and the automatic challenge. */
export class VQMuteTowerEnterView extends FUIBase<UI_VQMuteTowerEnterView> {
  static override ui = UI_VQMuteTowerEnterView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_MUTE_TOWER_INFO_REFRESH,
    EventName.VQ_YML_DATA_REFRESH,
  ];

  /** Set while the countdown runs. */
  private secondsLeft: number | undefined;

  /**
   * Opening the view selects index type - 1, so BOOK_TYPES has to list the types as 1, 2, 3 and so
   * on for both to mean the same tower.
   */
  private get type(): (typeof BOOK_TYPES)[number] {
    return BOOK_TYPES[this.ui.m_tab.selectedIndex];
  }

  private get tower(): FairyTower {
    return VQYaoMingLuMgr.ins.getTower(this.type);
  }

  override onAwake(): void {
    const { ui } = this;
    const windows = FGUIManager.ins;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_tab.onChanged(this, this.onTowerChanged);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_formation.onClick(this, () => windows.createOrOpenPanel2(UINameConst.VQFormationView));
    ui.m_btn_first.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQMuteTowerRewardView, {
        args: this.type,
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_bind.onClick(this, this.onClickBind);
    const whyNot = () => (sweepableFloors(this.tower).length > 0 ? "" : "以前爬过的层才能扫荡");
    offer(this, ui.m_btn_mopUp, whyNot, this.onClickMopUp);
    // The new state is the opposite of the stored one, not what the button says; setAuto then
    // brings the button in line.
    ui.m_btn_auto.onChanged(this, () => this.setAuto(!VQFightMgr.muteAuto));
  }

  /** Whoever names no tower comes to the first that is open. */
  override onEnable(type: number = BOOK_TYPES.find(isOpenNow) ?? BOOK_TYPES[0]): void {
    this.ui.m_tab.selectedIndex = type - 1;
    this.ui.m_btn_auto.selected = VQFightMgr.muteAuto;
    // Clears what an earlier opening may have left in the caption and in secondsLeft, since a
    // value there would keep a new countdown from starting.
    this.stopCountdown();
    this.redraw();
    timer.loop(CHECK_MS, this, this.checkCountdown);
  }

  /**
   * The last tick fights in whichever tower is selected then, so a countdown begun for one tower
   * must not run on in another.
   */
  private onTowerChanged(): void {
    this.stopCountdown();
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, type, tower } = this;
    const floor = floorToFight(tower);
    // After the top is cleared, towerId lies one beyond the last row: with 201 in a tower that
    // ends at 200, floor 200 is shown.
    const shown = floor ?? VQMuteTowerTbl.getCfg(tower.towerId - 1);
    const isOpen = isOpenNow(type);
    ui.m_state.selectedPage = !isOpen ? "closed" : floor ? "open" : "cleared";
    ui.m_name.text = `${towerName(type)}  ${VQYaoMingLuMgr.ins.getLevelName(shown?.id ?? 0)}`;
    ui.m_notice.text = isOpen ? "本周已登顶，下周再来" : (openingOf(type)?.des ?? "");
    ui.m_power.text = `推荐战力 ${StringUtils.convertNum(shown?.needPower ?? 0)}`;
    ui.m_rewards.show(shown?.reward, { claimed: !floor });
    // Each tower has a dot of its own, so the button is bound again whenever the tab may have
    // changed.
    VQReddotManager.ins.bindReddot(
      ui.m_btn_first.m_red,
      VQReddotConst[`playJiJingZhiGuReward${type}`],
    );
    if (shown) void showMonster(shown.showMonster, ui.m_figure, shown.monsterScale * KEEPER_SCALE);
    this.refreshTrack();
  }

  private refreshTrack(): void {
    const { m_nodes } = this.ui;
    const nodes = nodesOf(this.type);
    const received = nodes.map(({ id }) => id <= this.tower.rewardId);
    m_nodes.setData(nodes, (node, cell, at) => {
      const [key, count] = node.fitstReward?.[0] ?? [0, 0];
      cell.m_title.text = VQYaoMingLuMgr.ins.getLevelName(node.id);
      cell.m_item.setData(key, count);
      cell.m_item.m_state.selectedPage = received[at] ? "claimed" : "normal";
      cell.m_barIn.value = received[at] ? 100 : 0;
      // The outgoing bar is filled only if the next node has been received too, and the last node
      // has none.
      cell.m_barOut.set({ value: received[at + 1] ? 100 : 0, visible: at < nodes.length - 1 });
    });
    // With nothing received, lastIndexOf gives -1, and the track then leads to the first node.
    const last = Math.max(0, received.lastIndexOf(true));
    m_nodes.leadTo(last, `${this.type} ${last}`, false, true);
  }

  private onClickBind(): void {
    const floor = floorToFight(this.tower);
    this.stopCountdown();
    if (!floor) return;
    // Remembered only for automatic fights. A floor lost by hand leaves 0, which matches no floor
    // and so does not switch the automatic challenge off.
    VQYaoMingLuMgr.ins.challengedId = VQFightMgr.muteAuto ? floor.id : 0;
    VQServerCombatMgr.ins.beginJiJingZhiTa(floor.id);
  }

  private onClickMopUp(): void {
    askRecord(this, FairyTowerQuickFightC2GS.with({ fairyBookType: this.type }), {
      answer: FairyTower,
    });
  }

  /**
   * Forgetting the challenged floor lets the player try a lost one again by switching on once
   * more. The check is called at once, so the caption counts from the tap and not from the next
   * round of the loop.
   */
  private setAuto(on: boolean): void {
    VQFightMgr.muteAuto = this.ui.m_btn_auto.selected = on;
    VQFightMgr.muteStartAuto = false;
    VQYaoMingLuMgr.ins.challengedId = 0;
    this.stopCountdown();
    this.checkCountdown();
  }

  private checkCountdown(): void {
    // A closed or cleared tower never counts down, and while a fight is on the next one has to
    // wait.
    if (this.ui.m_state.selectedPage !== "open" || VQServerCombatMgr.ins.fight) return;
    // Nobody is thrown into a fight from the lineup or the rewards.
    if (FGUIManager.ins.topPageName !== this.ui.name) {
      // This runs several times a second under another window, so the countdown is stopped just
      // once. It starts from the full five when the door is on top again.
      if (this.secondsLeft !== undefined) this.stopCountdown();
      return;
    }
    VQFightMgr.muteStartAuto = VQFightMgr.muteAuto;
    // Without the second condition every check would begin the countdown anew, and it would never
    // get past its first second.
    if (!VQFightMgr.muteAuto || this.secondsLeft !== undefined) return;
    // A floor that was lost would be lost again, for ever.
    if (VQYaoMingLuMgr.ins.challengedId === this.tower.towerId) return this.setAuto(false);
    this.showSeconds(COUNTDOWN_SECONDS);
    timer.loop(1000, this, this.tick);
  }

  private tick(): void {
    // Zero falls through to the fight. While the game is catching up, nothing starts: the caption
    // stays at 0 and the next tick tries again.
    if (this.secondsLeft) this.showSeconds(this.secondsLeft - 1);
    else if (!GSMIns.isCatchingUp) this.onClickBind();
  }

  private stopCountdown(): void {
    timer.clear(this, this.tick);
    this.showSeconds(undefined);
  }

  /**
   * The field and the caption change together here, so that undefined always goes with the plain
   * title.
   */
  private showSeconds(seconds: number | undefined): void {
    this.secondsLeft = seconds;
    this.ui.m_btn_auto.title = seconds === undefined ? AUTO_TITLE : `${AUTO_TITLE}(${seconds})`;
  }
}

/**
 * The rule reckons in seconds, the server's clock in milliseconds. Standing below the class does
 * no harm, as it is first called when a view opens.
 */
const isOpenNow = (type: number): boolean => isTowerOpen(type, ServerTime.serverMS / 1000);
