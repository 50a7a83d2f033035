/*
 * Shows the player's own dog home and wires its bars, buttons and the furniture, feeding and
 * revival flows. The base class drags and glides the home and flies the numbers; this one paints
 * the record that VQDogHouseCtrl keeps. Opening binds the events, asks the server for news and
 * draws at once from what is held, then replies, stock and figure changes repaint their parts.
 * Choosing furniture is a mode of its own: dragging is locked and the dog is put aside until
 * leaveFurniture restores both.
 */
import { NodeEvent, type Pointer, type PointLike, timer, tweens } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { CustomIndexEm, CustomKey, DogDiaryAction, DogFoodAction } from "../../../message/enums";
import { FURNITURE_PAPER, ReviveView, UI_VQDogHouseView } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import {
  VQPartnerInteractDiaryTbl,
  type VQPartnerInteractFurnitureTbl,
  VQPartnerInteractSatietyTbl,
} from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { ownedOfNeeded } from "../item/ownedOfNeeded";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { dogSettings } from "./rules";
import type { VQDogDataBase } from "./VQDogDataBase";
import { VQDogHouseCommonView } from "./VQDogHouseCommonView";
import { VQDogHouseCtrl } from "./VQDogHouseCtrl";
import { VQDogNet } from "./VQDogNet";
import { type DogChange, DogBar, DogFigure } from "./VQDogTypes";
import { moodName } from "./moodName";
import { showFurniture, showPiece } from "./showFurniture";

/** The player's own home. */
export class VQDogHouseView extends VQDogHouseCommonView<UI_VQDogHouseView> {
  static override ui = UI_VQDogHouseView;

  protected override readonly follows = [EventName.VQ_DOG_INTERACT_INIT];

  /**
   * Exists while the dog is dead: refreshRevive adds it and disposes of it once he lives.
   */
  _reviveView: ReviveView | undefined = undefined;
  /** The place in focus while furniture is chosen. */
  _curNo: number | undefined = undefined;
  /** What is looked at there. */
  private looked: VQPartnerInteractFurnitureTbl | undefined;
  /** What the mood bar shows while its changes run one after another. */
  _moodNum = 0;
  /**
   * The head is the change now running. It leaves the queue when its animation ends, so a length
   * of 1 after a push means the bar was idle.
   */
  private _moodNumTweenQueue: DogChange[] = [];
  /**
   * A point of the home, not of the screen: what lay in the middle before the furniture screen
   * opened.
   */
  private housePos: PointLike = { x: 0, y: 0 };

  override onAwake(): void {
    const { ui } = this;
    const open = (name: keyof typeof views) => () => this.openWindow(name);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_feed.onClick(this, this.onFeed);
    ui.m_furnitureBtn.onClick(this, this.onFurniture);
    ui.m_btn_shop.onClick(this, open("shop"));
    ui.m_ornamentBtn.onClick(this, this._onClickOrnament);
    ui.m_btn_share.onClick(this, this.onShare);
    ui.m_btn_like.onClick(this, this.onLike);
    ui.m_btn_visit.onClick(this, this.onVisit);
    ui.m_satiety.onClick(this, () => this.openNeedTip(DogBar.Satiety));
    ui.m_mood.onClick(this, () => this.openNeedTip(DogBar.Mood));
    ui.m_friendship.onClick(this, this.openFriendshipTip);
    ui.m_house.m_turntable.onClick(this, open("turntable"));
    ui.m_house.m_compendiumBtn.onClick(this, this._onClickCompendiumBtn);
    const { m_diaryBtn } = ui.m_house.m_furniture1;
    m_diaryBtn.onClick(this, this.onDiary);
    // A press on it does not take the home along.
    m_diaryBtn.on(NodeEvent.DOWN, this, (pointer: Pointer) => pointer.stopPropagation());
  }

  override onEnable(): void {
    const { ui } = this;
    // Comes first because it sets _dataMgr, without which the base class ignores figure changes
    // and opens no feeding screen.
    this.openHome(VQDogHouseCtrl.ins.dataMgr);
    E.ins.on(EventName.VQ_DOG_INTERACT_MSG, this, this.onReply);
    E.ins.on(EventName.VQ_DOG_SWITCH_FURNITURE, this, this.onSwitchFurniture);
    E.ins.on(EventName.VQ_DOG_IS_DIE, this, this.refresh);
    E.ins.on(EventName.VQ_DOG_LIKENUM, this, this.refreshLikes);
    E.ins.on(EventName.UI_DESTROYED, this, this.onViewDestroyed);
    E.ins.on(EventName.STOCK_CHANGED, this, this.refreshRevive);
    this.inquire();
    const red = VQReddotManager.ins;
    red.bindReddot(ui.m_house.m_turntable.m_red, VQReddotConst.dogTurntable);
    red.bindReddot(ui.m_furnitureBtn.m_red, VQReddotConst.dogFurniture);
    red.bindReddot(ui.m_house.m_furniture1.m_diaryBtn.m_red, VQReddotConst.dogDiary);
    red.bindReddot(ui.m_house.m_compendiumBtn.m_red, VQReddotConst.dogDiaryCompendium);
    red.bindReddot(ui.m_btn_feed.m_red, VQReddotConst.dogFeedBtn);
    red.bindReddot(ui.m_house.m_box_reward.m_red, VQReddotConst.dogBox);
    // Written once: where the mark is already set, opening the home stores nothing.
    if (!DC.getCustomData(CustomIndexEm.VQDog, CustomKey.VQDogUnlock))
      DC.setCustomData(CustomIndexEm.VQDog, CustomKey.VQDogUnlock, 1);
    this.redraw();
  }

  protected override inquire(): void {
    VQDogNet.partnerInteractRecord();
    VQDogNet.diaryRequest(DogDiaryAction.Write);
  }

  protected override redraw(): void {
    this.refresh();
    this.refreshMood();
    this.refreshFriendship();
    this.refreshLikes();
  }

  override onDisable(): void {
    super.onDisable();
    this._reviveView?.dispose();
    // Cleared as well as disposed of, or the next refreshRevive would write into the disposed view
    // instead of adding a new one.
    this._reviveView = undefined;
    tweens.stop(this.ui.m_friendship);
  }

  protected onFeed(): void {
    // For a dead dog openFeeding would open nothing, so the same button offers the revival.
    if (this._dataMgr?.isDie) return this.onRevive();
    this.openFeeding();
  }

  protected onPet(): void {
    this.closeInteract();
    VQDogNet.pet();
  }

  /**
   * The base knows a target for mood alone, and a number without a target is not flown. The
   * heart's centre here is what lets gains of intimacy fly.
   */
  protected override targetOf(type: DogFigure): PointLike | undefined {
    if (type !== DogFigure.Intimacy) return super.targetOf(type);
    const { m_friendship: heart } = this.ui;
    return heart.localToGlobal(heart.width / 2, heart.height / 2);
  }

  /**
   * The base may return early, yet that ends just its own part: the bars below are updated all the
   * same. Satiety gets no flying number, so its bar moves at once.
   */
  protected override onFigureChange(change: DogChange): void {
    super.onFigureChange(change);
    if (change.type === DogFigure.Mood) this.refreshMood(change);
    if (change.type === DogFigure.Satiety) this.refreshSatiety(true);
  }

  private get dog(): VQDogDataBase["vq_partner"] {
    return VQDogHouseCtrl.ins.dataMgr.vq_partner;
  }

  /**
   * Leaves the mood out on purpose of order: refreshMood without a change empties its queue, and
   * since this runs on every reply it would cut short the changes still being played.
   */
  private refresh(): void {
    this.refreshSatiety();
    this.refreshFurniture();
    this.ui.m_house.showOrnaments();
    this.refreshRevive();
    this.refreshDiary();
  }

  /** It lies over a part of the table, which furniture is chosen for. */
  private refreshDiary(): void {
    const { m_house } = this.ui;
    const hasPages = (this.dog.diaryArr?.length ?? 0) > 0;
    // Hidden in furniture mode too, so _changeMode has to call this after it switches m_c1.
    m_house.m_furniture1.m_diaryBtn.visible = hasPages && m_house.m_c1.selectedIndex === 0;
  }

  private refreshSatiety(animate = false): void {
    const { sNum } = this.dog;
    // Where no row fits the satiety, the bar stands without a title.
    const title = VQPartnerInteractSatietyTbl.getCfgBySatiety(sNum)?.satiety_name ?? "";
    this.ui.m_satiety.setData(DogBar.Satiety, sNum, title, animate);
  }

  /** Changes join a queue, each starting where the one before it has ended. */
  private refreshMood(change?: DogChange): void {
    // Without a change the bar jumps to the recorded mood and whatever was waiting is dropped.
    if (!change) {
      this._moodNumTweenQueue = [];
      this._moodNum = this.dog.moodNum;
      this.ui.m_mood.setData(DogBar.Mood, this._moodNum, moodName(this._moodNum));
      return;
    }
    this._moodNumTweenQueue.push(change);
    if (this._moodNumTweenQueue.length === 1) this.playMood();
  }

  private playMood(): void {
    const [change] = this._moodNumTweenQueue;
    if (!change) return;
    // Adds the difference instead of reading the record, which may already be ahead of the bar.
    // With 60 shown and the changes 60 to 65 and 65 to 63 queued, the bar runs to 65 first and
    // then to 63.
    this._moodNum += change.newVal - change.old;
    this.ui.m_mood.setData(DogBar.Mood, this._moodNum, moodName(this._moodNum), true, () => {
      this._moodNumTweenQueue.shift();
      this.playMood();
    });
  }

  private refreshFriendship(): void {
    const { iLv, iNum = 0 } = this.dog;
    this.ui.m_friendship.show(iLv, iNum);
  }

  private refreshLikes(): void {
    this.ui.m_btn_like.title = `获赞${this.dog.nuveNum}`;
  }

  private refreshRevive(): void {
    const isDead = VQDogHouseCtrl.ins.dataMgr.isDie;
    if (!isDead) {
      this._reviveView?.dispose();
      this._reviveView = undefined;
      return;
    }
    const [[key, count]] = dogSettings().dead_gold;
    // Added once and reused, so a change of stock merely rewrites the icon and the count.
    const view = (this._reviveView ??= this.addReviveView());
    view.m_icon.icon = ItemMgr.getItemIcon(key);
    view.m_count.text = ownedOfNeeded(DC.getItemCostNum(key), count);
  }

  private addReviveView(): ReviveView {
    const view = ReviveView.create();
    view.m_btn_revive.onClick(this, this.onRevive);
    return this.ui.addChild(view);
  }

  private onRevive(): void {
    const { dataMgr } = VQDogHouseCtrl.ins;
    if (!dataMgr.isDie) return;
    const [[key, count]] = dogSettings().dead_gold;
    askToConfirm(`是否消耗${ItemMgr.getItemName(key)}x${count}复活狗子？`, () => {
      // The cost is checked after the answer, as the stock may have changed while the question
      // stood open. The revive view stays until the record says that he lives.
      if (DC.chkItemCostEnough([[key, count]], true)) VQDogNet.satietyFood(DogFoodAction.Revive);
    });
  }

  private onReply(command: eCmdType): void {
    this.refreshFriendship();
    // Must precede refresh: isDie changes in the controller's tick, and without this a revived dog
    // would keep his revive view until the next second.
    if (command === eCmdType.piSatietyFood) VQDogHouseCtrl.ins.checkNow();
    this.refresh();
  }

  // The furniture screen lies over the lower half; the home shows what is chosen there.

  static no = 0;

  private onFurniture(): void {
    this.closeInteract();
    // Taken before anything moves the home, so that leaveFurniture can glide back to it.
    this.housePos = this.middle();
    this._canDrag = false;
    // Lets go of a finger that is still dragging: its moves are ignored once the id differs.
    this._touchId = -1;
    this._changeMode(1);
    // Lowers the limit in placeHouse by the paper's height, so the foot of the home can be drawn
    // up above the paper.
    this.covered = FURNITURE_PAPER;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogFurnitureView, {
      args: VQDogHouseView.no || 0,
      // Should the screen fail to open, the home would otherwise stay locked in furniture mode.
      openErrorBack: () => this.leaveFurniture(),
    });
  }

  /**
   * Mode 1 of m_mode also quiets the base class: new flying numbers are discarded and the bubble
   * that points to the dog is hidden.
   */
  private _changeMode(mode: 0 | 1): void {
    const { m_mode, m_house } = this.ui;
    const { m_dog: dog } = m_house;
    m_mode.selectedIndex = m_house.m_c1.selectedIndex = mode;
    // He asks for nothing meanwhile: he would be fed over the furniture's paper.
    dog.touchable = dog.m_bubble.visible = mode === 0;
    if (mode === 1) dog.endTalk();
    this.refreshDiary();
  }

  /** The dog's life goes on meanwhile: its news leaves the piece that is looked at. */
  private refreshFurniture(): void {
    const { m_house } = this.ui;
    showFurniture(m_house, VQDogHouseCtrl.ins.dataMgr);
    // Compared with undefined because 0 is a valid place. It follows showFurniture so that the
    // piece looked at is drawn last.
    if (this._curNo !== undefined) showPiece(m_house, this._curNo, this.looked);
  }

  private onSwitchFurniture(no: number, { cfg }: { cfg: VQPartnerInteractFurnitureTbl }): void {
    // The glide below aims under the place, which lifts the place above the middle. On a screen
    // 1000 high that is 160 units of the home, or 208 on the screen at a zoom of 1.3, so it rests
    // about 292 from the top unless the home's edge stops it.
    const place = this.ui.m_house.furnitureArr[no];
    this._curNo = no;
    this.looked = cfg;
    this.refreshFurniture();
    // The paper covers the lower half.
    this.glideTo({ x: place.x, y: place.y + this.ui.height * 0.16 });
  }

  private onViewDestroyed(uiName: string): void {
    if (uiName === UINameConst.VQDogFurnitureView.uiName) this.leaveFurniture();
  }

  private leaveFurniture(): void {
    // The furniture screen can go when this view is no longer open, and then there is nothing to
    // restore.
    if (!this.isOpening) return;
    this._curNo = undefined;
    this.refreshFurniture();
    this.glideTo(this.housePos);
    // Slightly longer than the glide of 320 ms. Were covered reset sooner, placeHouse would clamp
    // to the narrower limit in mid-glide and the home would jump; a drag would fight the tween.
    timer.once(340, this, () => {
      this._canDrag = true;
      this.covered = 0;
      this._changeMode(0);
    });
    // The home itself leaves furniture mode at once, while the screen's own mode waits for the
    // timer.
    this.ui.m_house.m_c1.selectedIndex = 0;
  }

  // What opens over the home.

  private openWindow(name: keyof typeof views): void {
    this.closeInteract();
    FGUIManager.ins.createOrOpenPanel2<FUIBase>(views[name](), {
      showAni: enumWindowAniType.Scale,
    });
  }

  private onShare(): void {
    this.openWindow("share");
  }

  /** One's own dog needs no praise: here stands who has praised him. */
  private onLike(): void {
    this.openWindow("visitors");
  }

  private onVisit(): void {
    this.openWindow("visits");
  }

  private _onClickOrnament(): void {
    this.openWindow("ornaments");
  }

  private _onClickCompendiumBtn(): void {
    this.openWindow("compendium");
  }

  private openNeedTip(kind: DogBar): void {
    // The tip hangs from the middle of the bar's lower edge, given in global coordinates.
    const { m_progress: bar } = kind === DogBar.Mood ? this.ui.m_mood : this.ui.m_satiety;
    const point = bar.localToGlobal(bar.width / 2, bar.height);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogFeedTipView, { args: [kind, point, 0] });
  }

  private openFriendshipTip(): void {
    const { m_friendship: heart } = this.ui;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogFriendshipTipView, {
      args: [heart.localToGlobal(heart.width, heart.height / 2)],
    });
  }

  private onDiary(): void {
    // Shows the first page of the diary; where no row is found nothing opens.
    const row = VQPartnerInteractDiaryTbl.getCfg(this.dog.diaryArr?.[0] ?? 0);
    if (row) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogDiaryTipView, { args: [0, row] });
  }
}

/**
 * The keys are the names that openWindow accepts. Each value is a function, so UINameConst is read
 * when a window opens and not while the modules load.
 */
const views = {
  share: () => UINameConst.VQDogShareView,
  visitors: () => UINameConst.VQDogVisitorsView,
  visits: () => UINameConst.VQDogVisitListView,
  ornaments: () => UINameConst.VQDogOrnamentView,
  compendium: () => UINameConst.VQDogCompendiumView,
  turntable: () => UINameConst.VQDogTurntableView,
  shop: () => UINameConst.VQDogShopView,
};
