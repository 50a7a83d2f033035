import {
  clock,
  Ease,
  type Pointer,
  type PointLike,
  timer,
  tweenMs,
  tweens,
  type UIComponent,
} from "../../../../engine";
import {
  figures,
  Finger,
  type LineItem,
  type RoundItem,
  UI_VQMiniGameConnectView,
} from "../../../res/ui/VQMiniGame2";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMiniGameConnectTbl } from "../../tbl";
import { playSk, showSK } from "../../utils/VQViewUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQMagicWeaponMgr } from "../VQMagicWeapon/VQMagicWeaponMgr";
import { playsItself } from "./playsItself";
import { partOfWay, pointAt } from "./rules";

enum GameState {
  /** The box is shut, or opens. */
  Waiting,
  Linking,
  Linked,
  Opening,
  Opened,
  Closing,
}

/** The page of a point's and a line's `m_c1`. */
enum ItemState {
  Normal,
  OK,
  Wrong,
}

const SOUND = { put: 45235, box: 45236, panel: 45237, right: 45231, wrong: 45234, done: 45233 };
const BOXES = "dynamic/skin/puzzle/";
const EFFECTS = "dynamic/uieffect/puzzle/";
const OPEN = "open";
const SAND = "sand_dust";

const PUT_MS = 300;
const UNFOLD_MS = 2000;
const CLOSE_MS = 1000;
/** The dust has settled when the panel has opened. */
const SETTLE_MS = 800;
const STROKE_MS = 1000;
/** Whoever has not gone on by then is shown the way. */
const IDLE_MS = 1000;
const SHOW_AGAIN_MS = 3000;
/** A wrong start is seen as one also after a short tap. */
const WRONG_MS = 400;
/** How often it asks whether it has been left to itself. */
const BY_ITSELF_MS = 800;
/** From a point's middle to the finger's upper left corner. */
const FINGER_AT = { x: -28, y: -25 };

/** A magic weapon opens a box, and the figure in it is traced from point to point. */
export class VQMiniGameConnectView extends FUIBase<UI_VQMiniGameConnectView> {
  static override ui = UI_VQMiniGameConnectView;
  override blockOther = true;

  private cfg!: VQMiniGameConnectTbl;
  /** The box, once it has loaded. */
  private sk!: ReturnType<typeof showSK>;
  /** Its members are the points and lines. */
  private figure!: UIComponent;
  private points: RoundItem[] = [];
  private lines: LineItem[] = [];
  /** The index of the point at which the next stroke must start. */
  private begin = 0;
  private linking = false;
  private state = GameState.Waiting;
  private isPut = false;
  private _isMouseDown = false;
  private _finger: Finger | undefined;
  private shownMs = 0;
  /** The finger that shows the way draws the figure. */
  private isDrawing = false;

  private get gamePanel(): UI_VQMiniGameConnectView["m_content"]["m_panel"] {
    return this.ui.m_content.m_panel;
  }

  /** The point that the stroke must reach. */
  private get end(): RoundItem | undefined {
    return this.points[this.begin + 1];
  }

  override onAwake(): void {
    this.ui.m_content.m_box.onClick(this, this.onPutAntique);
    this.gamePanel.m_mask.on("down", this, this.onMouseDown);
  }

  override onEnable(id = 1): void {
    const cfg = VQMiniGameConnectTbl.getCfg(id);
    const figure = figures[cfg?.picGroup as keyof typeof figures];
    if (!cfg || !figure) {
      console.error(`the connect puzzle ${id} has no row, or no figure`);
      return this.close();
    }
    this.cfg = cfg;
    const { ui, gamePanel } = this;
    const { m_content } = ui;
    ui.m_bg.url = `dynamic/ui/uibg/${cfg.bg}.png`;
    ui.m_tips.text = `把${ItemMgr.getItemName(cfg.item)}放进匣子`;
    gamePanel.m_title.title = cfg.name;
    m_content.m_antique.url = VQMagicWeaponMgr.getIcon(cfg.item);
    m_content.m_antique.visible = false;
    this.showFigure(figure.create());
    this.sk = showSK(BOXES + cfg.organ, m_content.m_sk, { loop: false });
    timer.frameLoop(1, this, this.update);
    this.shownMs = clock.elapsed;
    timer.loop(BY_ITSELF_MS, this, () => playsItself(this, this.shownMs) && this.onPutAntique());
  }

  /** The puzzle goes on. */
  protected override redraw(): void {}

  onPutAntique(): void {
    if (this.isPut) return;
    this.isPut = true;
    const { m_antique, m_hint } = this.ui.m_content;
    SoundUtils.ins.playFor(this.ui, SOUND.put);
    m_antique.set({ visible: true, scale: 2 });
    tweenMs.to(m_antique, { scale: 1 }, PUT_MS, { owner: this, ease: Ease.backOut });
    m_hint.visible = false;
    timer.once(PUT_MS, this, this.afterPutAntique);
  }

  afterPutAntique(): void {
    const { m_effect } = this.ui.m_content;
    const effect = `${EFFECTS}${this.cfg.connectEffect}_burst`;
    void showSK(effect, m_effect, { ay: 0.5, loop: false }).then(async (sk) => {
      await playSk(0, sk);
      sk?.destroy();
    });
    const opened = () => this.onPanelOpened();
    this.sk.then((sk) => playSk(OPEN, sk)).then(opened, opened);
    SoundUtils.ins.playFor(this.ui, SOUND.box);
    timer.once(UNFOLD_MS, this, this.onChangeState);
  }

  onChangeState(): void {
    const { m_state, m_sand } = this.ui.m_content;
    m_state.selectedPage = "linking";
    this.state = GameState.Linking;
    SoundUtils.ins.playFor(this.ui, SOUND.panel);
    void showSK(EFFECTS + SAND, m_sand, { ax: 0.5, ay: 1, loop: false });
    // Played once, it still ends with dust in the air.
    m_sand.alpha = 1;
    tweenMs.to(m_sand, { alpha: 0 }, SETTLE_MS, { owner: this });
    this.gamePanel.m_open.play(() => this.beginGuide());
  }

  /** Makes the finger at first, and hides it until it has somewhere to go. */
  showFingerAt(): Finger {
    const finger = (this._finger ??= this.ui.addChild(Finger.create()));
    tweens.stop(finger);
    finger.visible = false;
    return finger;
  }

  /** The finger goes from this point to the next, and so on to the last. */
  doTween(index: number): void {
    console.log("doTween:", index);
    const [from, to] = [this.points.at(index), this.points.at(index + 1)];
    if (!from || !to || index < 0) return this.onCompleteXY();
    const finger = this.showFingerAt();
    finger.setXY(...this.fingerSpot(from));
    finger.visible = true;
    const [x, y] = this.fingerSpot(to);
    if (this.isDrawing) this.beginLink(from);
    tweenMs.to(finger, { x, y }, STROKE_MS, {
      owner: this,
      onUpdate: () => this.isDrawing && this.traceTo(this.spotUnder(finger)),
      onComplete: () => this.doTween(index + 1),
    });
  }

  onMouseDown(e: Pointer): void {
    if (this.state !== GameState.Linking || this._isMouseDown) return;
    this._isMouseDown = e.claim();
    this.isDrawing = false;
    timer.clear(this, this.dropStroke);
    this.dropStroke();
    const { x, y } = this.figure.globalToLocal(e.stageX, e.stageY);
    const point = this.pickPoint(x, y);
    if (point) this.beginLink(point);
    this.showFingerAt();
    this.guideAfter(IDLE_MS);
    e.follow(
      this,
      (finger) => this.traceTo(this.figure.globalToLocal(finger.stageX, finger.stageY)),
      this.onMouseUp,
    );
  }

  beginLink(point: RoundItem): void {
    const index = this.points.indexOf(point);
    this.linking = index === this.begin;
    if (this.linking) {
      this.setItemState(ItemState.OK, point, this.lines[index]);
      if (this.end) this.highlight(this.end);
    } else this.setItemState(ItemState.Wrong, point);
    point.m_pop.play();
    SoundUtils.ins.playFor(this.ui, this.linking ? SOUND.right : SOUND.wrong);
  }

  pickPoint(x: number, y: number): RoundItem | undefined {
    return this.points[pointAt(this.points, this.points[0].width / 2, x, y)];
  }

  resetAndClearErrorStates(): void {
    const { begin, points, lines } = this;
    for (const [index, point] of points.entries()) {
      const line = lines.at(index);
      if (index < begin) this.setItemState(ItemState.OK, point, line);
      else if (index > begin || begin === 0) this.setItemState(ItemState.Normal, point, line);
      if (index >= begin && line) this.setLineProgress(line, 0);
    }
  }

  /** The way from the last stroke to the closing, also where the box itself could not be loaded. */
  update(): void {
    if (this.state === GameState.Linked) this.state = GameState.Opening;
    if (this.state === GameState.Opening) this.state = GameState.Opened;
    if (this.state !== GameState.Opened) return;
    this.state = GameState.Closing;
    timer.once(CLOSE_MS, this, () => this.close());
  }

  private showFigure(figure: UIComponent): void {
    const named = <T>(name: string): T[] =>
      figure.children.filter((child) => child.name.startsWith(name)) as T[];
    this.figure = figure;
    this.points = named<RoundItem>("point_");
    this.lines = named<LineItem>("line_");
    // The theme of a figure is the last number of its effect's name.
    const theme = Number(this.cfg.connectEffect.split("_").at(-1)) - 1;
    for (const item of [...this.points, ...this.lines]) item.m_theme.selectedIndex = theme;
    this.gamePanel.m_figure.removeChildren(true);
    this.gamePanel.m_figure.addChild(figure);
    this.highlight(this.points[0]);
  }

  private onPanelOpened(): void {
    if (!this.destroyed) this.ui.m_tips.text = "从亮着的点起，一笔一笔连";
  }

  private beginGuide(): void {
    this.isDrawing = playsItself(this, this.shownMs);
    this.doTween(this.begin);
  }

  private onCompleteXY(): void {
    this.showFingerAt();
    this.guideAfter(SHOW_AGAIN_MS);
  }

  private guideAfter(ms: number): void {
    timer.clear(this, this.checkGuide);
    timer.once(ms, this, this.checkGuide);
  }

  private checkGuide(): void {
    if (this.state !== GameState.Linking) return;
    if (this._isMouseDown) this.guideAfter(IDLE_MS);
    else this.beginGuide();
  }

  private onMouseUp(): void {
    this._isMouseDown = false;
    if (this.linking) this.dropStroke();
    else timer.once(WRONG_MS, this, this.dropStroke);
  }

  /** The finger is there, told in the figure's own space. */
  private traceTo(spot: PointLike): void {
    const [from, to, line] = [this.points[this.begin], this.end, this.lines.at(this.begin)];
    if (!this.linking || !to || !line) return;
    const part = partOfWay(from, to, { x: spot.x - to.width / 2, y: spot.y - to.height / 2 });
    if (part === undefined) return this.dropStroke();
    this.setLineProgress(line, part);
    if (this.pickPoint(spot.x, spot.y) === to) this.reach(to, line);
  }

  /** The stroke goes on from here without being lifted. */
  private reach(point: RoundItem, line: LineItem): void {
    this.setLineProgress(line, 1);
    this.begin++;
    this.setItemState(ItemState.OK, point, this.lines.at(this.begin));
    point.m_pop.play();
    this.highlight(this.end);
    if (this.end) return void SoundUtils.ins.playFor(this.ui, SOUND.right);
    this.linking = false;
    this.state = GameState.Linked;
    this.showFingerAt();
    for (const one of this.points) one.m_pop.play();
    SoundUtils.ins.playFor(this.ui, SOUND.done);
  }

  private dropStroke(): void {
    if (this.state !== GameState.Linking) return;
    this.linking = false;
    this.resetAndClearErrorStates();
    this.highlight(this.points[this.begin]);
  }

  private setItemState(state: ItemState, point: RoundItem, line?: LineItem): void {
    point.m_c1.selectedIndex = state;
    if (line) line.m_c1.selectedIndex = state;
  }

  private setLineProgress(line: LineItem, value: number): void {
    line.value = value;
  }

  /** Only one point calls. */
  private highlight(point: RoundItem | undefined): void {
    for (const one of this.points) {
      one.m_highlight.visible = one === point;
      if (one === point) one.m_pulse.play(null, -1);
      else one.m_pulse.stop();
    }
  }

  /** Where the finger stands to point at the middle of a point. */
  private fingerSpot(point: RoundItem): [x: number, y: number] {
    const middle = point.localToGlobal(point.width / 2, point.height / 2);
    const { x, y } = this.ui.globalToLocal(middle.x, middle.y);
    return [x + FINGER_AT.x, y + FINGER_AT.y];
  }

  private spotUnder({ x, y }: Finger): PointLike {
    const tip = this.ui.localToGlobal(x - FINGER_AT.x, y - FINGER_AT.y);
    return this.figure.globalToLocal(tip.x, tip.y);
  }
}
