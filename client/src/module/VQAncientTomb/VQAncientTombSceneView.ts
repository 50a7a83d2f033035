/*
 * Runs the screen of a tomb layer: taps on slabs become steps, fights or the opening of the great
 * chest, and the answers are drawn from the run in `DC.tombData`. `onTap` decides what a tap means
 * and hands it to AncientTombMgr; the answer comes back through `onStep`, or through VQ_FIGHT_OVER
 * after a fight. Both lead to `refresh`, which redraws board, counters and party and begins the
 * end once the run is over. `end` then shows the outcome, waits for the reward popup and leads
 * back to the list of layers.
 */
import { NodeEvent, Rectangle, timer, tweenMs, type UIObject } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { eTeamtype, PopupType, SoundEnum, TombCell } from "../../../message/enums";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { FIGHT_POSITION_OF_SLOT, HERO_ID } from "../../../message/lineup";
import { BLOCK_SIZE, type Fighter, UI_VQAncientTombSceneView } from "../../../res/ui/VQAncientTomb";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQAncientTombExplorationTbl as Layers } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { LocalUtil } from "../../utils/LocalUtil";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { onceSeen } from "../popup/attention";
import { PopupCtrl } from "../popup/PopupCtrl";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { WHOLE } from "../VQProp/attributes";
import { AncientTombMgr } from "./AncientTombMgr";
import {
  DONE,
  farthestCell,
  isGreatChest,
  isReachable,
  isRestLayer,
  isUnderWay,
  mirrorFactor,
  unopenedCells,
} from "./rules";
import { TombBoard } from "./TombBoard";
import { openRewards, TUTORIAL } from "./overTomb";

const SEEN_KEY = "VQAncientTombSceneView";
const FULL_BAR = 100;
const END_MS = 400;
/** The great chest is seen open before the layers come back. */
const END_HOLD_MS = 1500;
const REWARD_CHECK_MS = 300;

/** A run through one layer, slab by slab. */
export class VQAncientTombSceneView extends FUIBase<UI_VQAncientTombSceneView> {
  static override ui = UI_VQAncientTombSceneView;
  override blockOther = true;

  tempX = 0;
  tempY = 0;
  keyEventCount = 0;
  doubleEventCount = 0;
  upgradeEventCount = 0;
  /**
   * Undefined until `onEnable` has found a run under way; the handlers check for that.
   */
  board: TombBoard | undefined;

  /**
   * Where the hero stands on the screen, kept so that he can be put back after a change of layout.
   */
  private heroCell = 0;
  /**
   * Set once by `end` and not taken back: from then on taps do nothing and the end does not begin
   * again.
   */
  private isEnding = false;
  /**
   * The cell of the fight begun last. The handler of VQ_FIGHT_OVER looks here to learn whose
   * defeat to check.
   */
  private foeCell = 0;
  /** Holds while whoever has just been found at home is to be seen: a second tap would begin the fight. */
  private readonly unveiled = new MsgLock();

  onTip(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]);
    onceSeen(UINameConst.VQGamePlayTutorialView, this, () =>
      LocalUtil.setAnyLocal(SEEN_KEY, 1, DC.selfVo.username),
    );
  }

  onCheck(): void {
    if (this.board) openRewards(this.board.layer);
  }

  /** Scrolls the board until the block is in the middle, as far as it goes. */
  moveViewPortByCon(block: UIObject | undefined, ani = false): void {
    if (!block) return;
    const { m_board } = this.ui;
    const side = BLOCK_SIZE * block.scaleX;
    // The view's corner that puts the slab in the middle: at a width of 600, a slab of 100 at 400
    // gives 150, and 150 to 750 has its middle at 450, like the slab.
    const x = block.x - (m_board.width - side) / 2;
    const y = block.y - (m_board.height - side) / 2;
    m_board.scrollPane.scrollToView(new Rectangle(x, y, side, side), ani, true);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_tip.onClick(this, this.onTip);
    ui.m_btn_check.onClick(this, this.onCheck);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_leave.onClick(this, this.onLeave);
    ui.m_board.on(NodeEvent.RESIZE, this, this.onRoomChange);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override stepsAhead(): (() => void)[] {
    return [() => this.showParty()];
  }

  override onEnable(): void {
    const run = DC.tombData;
    const layer = Layers.getCfg(run?.curLayer ?? 0);
    // Without a run under way there is nothing to draw, so the player goes straight back and no
    // listener is added.
    if (!layer || !run || !isUnderWay(run)) return this.leadBack();
    this.heroCell = farthestCell(layer, run);
    // Must exist before `refresh`, which does nothing without a board.
    this.board = new TombBoard(this.ui, layer, (cell) => this.onTap(cell));
    this.ui.m_name.title = `第${layer.id}层 · ${run.rate}倍掉落`;
    GSMIns.onGranted(eCmdType.tombEvent, this, ({ value2: [, , cell] }) => this.onStep(cell));
    GSMIns.onGranted(eCmdType.getTombData, this, this.refresh);
    E.ins.on(EventName.VQ_FIGHT_OVER, this, (type) => {
      if (type !== eTeamtype.tomb) return;
      // Only a won fight leaves the cell done, and then he steps onto it. After a defeat he stays,
      // but the party's health is still redrawn.
      if (DC.tombData?.event[this.foeCell]?.status === DONE)
        this.board?.moveHero((this.heroCell = this.foeCell));
      this.refresh();
    });
    this.refresh();
    this.board.moveHero(this.heroCell, false);
    timer.frameOnce(1, this, () => this.moveViewPortByCon(this.board?.blocks.get(this.heroCell)));
    if (!LocalUtil.getAnyLocal(SEEN_KEY, DC.selfVo.username)) this.onTip();
  }

  /** The phone has been unfolded or turned. */
  private onRoomChange(): void {
    // The slabs first, since the hero takes his place from them; without animation, as he has not
    // walked.
    this.board?.fit();
    this.board?.moveHero(this.heroCell, false);
  }

  /** The hero stays where he stands. */
  protected override redraw(): void {}

  /** What the fight has changed is shown once its screen has gone. */
  private get isFighting(): boolean {
    return VQServerCombatMgr2.ins.isFighting(eTeamtype.tomb);
  }

  private onStep(cell: number): void {
    // The step is not lost: the handler of VQ_FIGHT_OVER refreshes everything afterwards.
    if (this.isFighting) return;
    this.refresh();
    const event = DC.tombData?.event[cell];
    if (!event) return;
    this.moveViewPortByCon(this.board?.blocks.get(cell), true);
    const isDone = event.status === DONE;
    // Before the great chest he stops: it is to be seen open.
    if (isDone && !isGreatChest(event)) this.board?.moveHero((this.heroCell = cell));
    // A step that leaves its cell undone has found an inhabitant, and the lock then keeps `onTap`
    // from starting the fight for a moment.
    if (isDone) SoundUtils.ins.playSoundById(SoundEnum.COLLECT_ANTIQUE);
    else this.unveiled.addLock();
    // Kinds without an entry in `found`, such as the great chest, are passed over in silence.
    const words = isDone ? found[event.type] : "有人在家";
    if (words) FloatEffect.upItems(words);
  }

  /**
   * Safe to repeat, as it draws the whole state anew; the end it may start is guarded by
   * `isEnding`.
   */
  private refresh(): void {
    const { ui, board } = this;
    const run = DC.tombData;
    if (!board || !run) return;
    this.keyEventCount = run.keyEventCount;
    this.doubleEventCount = run.doubleEventCount;
    this.upgradeEventCount = run.upgradeEventCount;
    board.show(run);
    ui.m_keys.m_title.text = `${this.keyEventCount}/${board.layer.open_box}`;
    // Shown as a plain multiplier: one and a half WHOLE reads ×1.5.
    ui.m_mirrors.m_title.text = `×${mirrorFactor(run) / WHOLE}`;
    ui.m_cloths.m_title.text = String(this.upgradeEventCount);
    // Enough keys matter more than a spring, so this hint also wins on a rest layer.
    const hasKeys = this.keyEventCount >= board.layer.open_box;
    ui.m_lab_hint.text = hasKeys
      ? "钥匙齐了，大箱子在等你"
      : isRestLayer(board.layer.id)
        ? "这一层的泉水能让大家都歇过来"
        : "踩着亮边的石板往里走，凑齐钥匙开大箱";
    this.showParty();
    // A great chest with a status other than 0 makes it a win; a run that is over without one
    // shows the other picture.
    if (run.isOver)
      this.end(Object.values(run.event).some((one) => isGreatChest(one) && one.status));
  }

  private showParty(): void {
    const run = DC.tombData;
    if (!run) return;
    const slots = [...FIGHT_POSITION_OF_SLOT];
    // Both numbers count from 1 but lead into different lists: for the pair [2, 5] the figure is
    // `fightList[4]` and its health `hps[1]`.
    this.ui.m_party.setData(slots, ([slot, position], cell: Fighter) => {
      const id = run.fightList[position - 1] ?? 0;
      const health = run.hps[slot - 1] ?? 0;
      const pet = run.petData[id];
      cell.m_c1.selectedPage = id === HERO_ID ? "hero" : pet ? "pet" : "none";
      if (id === HERO_ID) cell.m_head.showSelfHeadIcon(false, false);
      if (pet) cell.m_pet.setData(new DeputyGS2C().copydata(pet));
      // An empty place has id 0 and must not look like a fallen fighter, though its health is 0
      // too.
      cell.m_fallen.visible = id !== 0 && health <= 0;
      // Health counts in parts of WHOLE, so half of WHOLE fills the bar to 50.
      cell.m_bar.set({ value: (health / WHOLE) * FULL_BAR, visible: id !== 0 });
    });
  }

  /**
   * The order of the checks matters: first whether a tap may count at all, then whether the slab
   * is used up or out of reach, and last what lies on it. An unopened slab may have no event yet
   * and is simply stepped on.
   */
  private onTap(cell: number): void {
    const run = DC.tombData;
    const { board } = this;
    // A fight that he has called for comes first, also while the server still lays it out.
    if (!run || !board || this.isEnding || AncientTombMgr.ins.isStepping || this.isFighting) return;
    const event = run.event[cell];
    if (event?.status === DONE) return;
    if (!isReachable(board.layer, run, cell)) return FloatEffect.upItems("先走到它跟前");
    if (isGreatChest(event)) return this.openGreatChest(cell);
    if (event?.type !== TombCell.Inhabitant) return AncientTombMgr.ins.open(cell);
    // Checked this late so that the lock holds back fights alone; other slabs can be opened
    // meanwhile.
    if (this.unveiled.isLock) return;
    // Noted before the fight begins, because its end is judged by this cell.
    this.foeCell = cell;
    AncientTombMgr.ins.fight(cell);
  }

  /** It ends the run, so that whoever has left something unseen is asked. */
  private openGreatChest(cell: number): void {
    const run = DC.tombData;
    const { board } = this;
    if (!run || !board) return;
    // With 3 keys needed and 1 found, 2 are missing and the chest stays shut.
    const missing = board.layer.open_box - run.keyEventCount;
    if (missing > 0) return FloatEffect.upItems(`还差${missing}把钥匙`);
    // The chest itself is still among the unopened cells: 4 of them mean 3 slabs left to ask
    // about, and 1 means it opens without a question.
    const left = unopenedCells(board.layer, run) - 1;
    const open = () => AncientTombMgr.ins.openGreatChest(cell);
    if (left === 0) open();
    else askToConfirm(`大箱一开，这趟就走完了。\n还有${left}块石板没踩过，现在开吗？`, open);
  }

  private onLeave(): void {
    // Going home is not offered during a fight.
    if (this.isFighting) return;
    askToConfirm("现在回去，到手的都算你的，火把不退。回去吗？", () => AncientTombMgr.ins.goHome());
  }

  private end(isWin: boolean): void {
    // Every refresh of a finished run comes here, so the second call must do nothing. During a
    // fight it waits, and the refresh after VQ_FIGHT_OVER tries again.
    if (this.isEnding || this.isFighting) return;
    this.isEnding = true;
    const picture = isWin ? this.ui.m_img_win : this.ui.m_img_lose;
    picture.set({ visible: true, alpha: 0 });
    tweenMs.to(picture, { alpha: 1 }, END_MS, { owner: this });
    // Counted from the start of the fade, so the full picture stands for about 1100 ms.
    timer.once(END_HOLD_MS, this, this.leaveWhenSeen);
  }

  /** The layers would cover what the chest has given. */
  private leaveWhenSeen(): void {
    // Looks again every 300 ms for as long as the settlement popup is open.
    if (PopupCtrl.ins.isRunningPopOpen(PopupType.Settlement))
      timer.once(REWARD_CHECK_MS, this, this.leaveWhenSeen);
    else this.leadBack(FGUIManager.ins.topPageName);
  }

  /** The layers come under the window to which the advice after a defeat has led the player. */
  private leadBack(topPage?: string): void {
    // `topPage` is the page on top when the run ended; on the early way out of `onEnable` there is
    // none and nothing is brought forward.
    const { VQAncientTombSceneView: own, VQAncientTombView } = UINameConst;
    const completeCallback = () => {
      // Brought forward once the layers are there, since they would otherwise lie over it. This
      // screen itself is left out, because it is being closed.
      if (topPage && topPage !== own.uiName) FGUIManager.ins.bringForward(topPage);
    };
    this.close();
    FGUIManager.ins.createOrOpenPanel2(VQAncientTombView, { completeCallback });
  }
}

/**
 * What floats up after a step, by the kind of the event. Inhabitants have their own words in
 * `onStep`.
 */
const found: Partial<Record<number, string>> = {
  [TombCell.Key]: "捡到一把墓道钥匙",
  [TombCell.Signpost]: "路标指了指四周",
  [TombCell.Mirror]: "双面铜镜，大箱里的东西更多了",
  [TombCell.Cloth]: "擦箱绸布，大箱更体面了",
  [TombCell.Spring]: "泉水正热，歇了一会儿",
};
