import { timer } from "../../../../engine";
import { enter, motions } from "../../../res/ui/VQCommon";
import {
  type SettlementRewardItem,
  UI_VQFightSettlementView,
} from "../../../res/ui/VQFightSettlement";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMainLevelTbl, VQMainTowerTbl } from "../../tbl";
import { FightSettlementType } from "../../VQDefines";
import { isCalled } from "../combat/engaged";
import type { FightSettlementData } from "../combat/FightSettlementData";
import { FGFightMainTower } from "../combat/manager/FGFightMainTower";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { pairOf, type RewardEntry } from "../item/RewardEntry";
import { shownGrade } from "../item/rewardLook";
import { VQCommonIcon } from "../item/VQCommonIcon";
import { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { hindranceTo } from "../VQLadder/hindrance";
import { VQLevelLayerCtr } from "../VQLadder/VQLevelLayerCtr";
import { VQLevelMainCtr } from "../VQLadder/VQLevelMainCtr";
import { SettlementViewBase } from "./SettlementViewBase";
import { LevelMgr } from "../VQLevel/LevelMgr";

const COUNTDOWN_SECONDS = 3;

/** A fight's outcome and what it has brought. After a layer of the tower it leads on to the next. */
export class VQFightSettlementView extends SettlementViewBase<UI_VQFightSettlementView> {
  static override ui = UI_VQFightSettlementView;

  /** Seconds until the next layer begins by itself. */
  _time = COUNTDOWN_SECONDS;

  /** A won layer, or a main level won in the auto challenge, which its screen then carries on to the last. */
  private get leadsOn(): boolean {
    const isAutoLevel = VQFightMgr.ins.from === FromEm.MainLevel && VQFightMgr.levelAuto;
    return this._isWin && (this.isTower || (isAutoLevel && this.nextLevelId > 0));
  }

  private get nextLevelId(): number {
    return VQMainLevelTbl.getCfg(this._params ?? 0)?.next_id ?? 0;
  }

  private get isTower(): boolean {
    return this._fightType === FightSettlementType.mainTower;
  }

  /** From the top of a tower the way leads to the others. */
  private get onward(): string {
    return this.isTower && !VQLevelLayerCtr.ins.cfgId ? "去选塔" : "下一关";
  }

  /** What keeps the player from what comes next, in words. */
  private get hindrance(): string {
    const next = this.isTower
      ? VQMainTowerTbl.getCfg(VQLevelLayerCtr.ins.cfgId)
      : VQMainLevelTbl.getCfg(this.nextLevelId);
    return next ? hindranceTo(next) : "";
  }

  checkLevelAuto(): void {
    const { hindrance } = this;
    if (hindrance && VQFightMgr.levelAuto) {
      FloatEffect.upItems(hindrance);
      VQFightMgr.levelAuto = false;
    }
    const isOn = VQFightMgr.levelAuto;
    VQFightMgr.startAuto = this.ui.m_btn_auto.selected = isOn;
    this.ui.m_next.grayed = hindrance !== "";
    this.showNext();
    if (isOn) timer.loop(1000, this, this.onCountDown);
    else timer.clear(this, this.onCountDown);
  }

  /** It waits while he looks at what he has won. */
  onCountDown(): void {
    if (FGUIManager.ins.topPageName !== this.ui.name) return;
    if (--this._time >= 0) return this.showNext();
    this._time = 0;
    timer.clear(this, this.onCountDown);
    if (this.hindrance || isCalled()) this.onClickLeave();
    else this.onNextClick();
  }

  onNextClick(): void {
    const { hindrance } = this;
    if (hindrance) return FloatEffect.upItems(hindrance);
    this.close();
    if (this._fightType !== FightSettlementType.mainTower) return;
    const { cfgId } = VQLevelLayerCtr.ins;
    if (!cfgId) {
      FloatEffect.upItems("已通关");
      E.ins.event(EventName.VQ_LEVEL_LAYER_VIEW);
      return;
    }
    VQFightMgr.ins.from = FromEm.MainTower;
    VQServerCombatMgr2.ins.begin(new FGFightMainTower(cfgId));
  }

  onClickMask(): void {
    if (this.leadsOn) return;
    this.close();
    E.ins.event(EventName.VQ_CLICK_CLOSE_VIEW);
  }

  onClickLeave(): void {
    VQFightMgr.startAuto = false;
    if (!LevelMgr.checkCanEnterBoss()) this.openModeAgain();
    this.close();
    E.ins.event(EventName.VQ_CLICK_CLOSE_VIEW);
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_mask.onClick(this, this.onClickMask);
    ui.m_list_reward.onClick(this, this.onClickMask);
    ui.m_leave.onClick(this, this.onClickLeave);
    ui.m_next.onClick(this, this.onNextClick);
    ui.m_btn_auto.onChanged(this, this.onAutoChanged);
    ui.m_t1.setHook("go", () => this._isWin && SoundUtils.ins.playFor(ui, this.soundId));
  }

  override onEnable(data: FightSettlementData): void {
    const { ui } = this;
    const entries = (data.reward ?? []).map((one) =>
      "type" in one ? one : ItemMgr.getItemData(one[0], one[1]),
    );
    this.take(data);
    ui.m_result.selectedPage = data.isWin ? "won" : "lost";
    ui.m_kind.selectedPage = this.leadsOn ? "tower" : "plain";
    ui.m_level.text = data.title ?? this.levelName();
    ui.m_chief.visible = Boolean(data.style) && ui.m_level.text !== "";
    ui.m_words.text = data.isWin ? "打得漂亮！" : "拍拍灰，练一练再来";
    ui.m_words.visible = entries.length === 0;
    ui.m_list_reward.setData(entries, renderReward);
    enter(ui.m_list_reward.cells, motions.reward);
    ui.m_t1.play();
    if (this.leadsOn) {
      const { levelAuto } = VQFightMgr;
      this.checkLevelAuto();
      // The auto challenge has ended here, and he may not be looking.
      if (levelAuto) timer.loop(1000, this, this.onCountDown);
    }
    // The automatic challenge goes on at the silent tower's door, below this window.
    else if (this._isWin && this._fightType === FightSettlementType.JiJingZhiTa)
      timer.once(COUNTDOWN_SECONDS * 1000, this, () => VQFightMgr.muteAuto && this.close());
  }

  private showNext(): void {
    const { levelAuto } = VQFightMgr;
    this.ui.m_next.title = levelAuto ? `${this.onward}(${this._time})` : this.onward;
  }

  private onAutoChanged(): void {
    VQFightMgr.levelAuto = this.ui.m_btn_auto.selected;
    this._time = COUNTDOWN_SECONDS;
    this.checkLevelAuto();
  }

  private levelName(): string {
    const id = this._params ?? 0;
    if (this._fightType === FightSettlementType.mainTower)
      return VQMainTowerTbl.getCfg(id)?.name ?? "";
    const isLevel = this._fightType === FightSettlementType.mainLevel;
    return (isLevel && VQMainLevelTbl.getCfg(id)?.name) || "";
  }

  private openModeAgain(): void {
    if (this._fightType === FightSettlementType.JiJingZhiTa)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMuteTowerEnterView, { args: this._params });
    if (this._fightType !== FightSettlementType.mainTower) return;
    const land = VQLevelMainCtr.ins.argsDic[0]?.[0];
    E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [true, 0, land]);
  }
}

function renderReward(entry: RewardEntry, { m_item, m_name }: SettlementRewardItem): void {
  const [key] = pairOf(entry);
  m_item.stopPropagation = true;
  new VQCommonIcon(m_item).setData(entry, true);
  m_name.color = ItemMgr.getQualityColor(shownGrade(ItemMgr.getQuality(key)) - 1, true);
  m_name.text = ItemMgr.getItemName(key);
}
