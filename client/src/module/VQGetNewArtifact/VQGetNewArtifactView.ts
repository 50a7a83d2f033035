/*
 * Shows a dug-up piece, has it identified and compares the result with the earlier one. Opening
 * picks one of two styles from piece.oldScore: still under dust, or already known. A tap on the
 * button takes the lock, plays the wipe and then sends the request; the granted answer copies the
 * scores, switches data.style to Identify and lets refresh draw the result. That style is the
 * state which tapping, closing and redrawing all consult. Scores have to be taken before refresh,
 * because the arrows and the note read the copies kept here.
 */
import { timer, type Transition } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { IdentifyAction, SoundEnum } from "../../../message/enums";
import { type PropRow, type SignTag, UI_VQGetNewArtifactView } from "../../../res/ui/VQAntique";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { type AttrPair, VQPropTbl, VQQualityTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { GetNewArtifactStyle, type VQGetNewArtifactData } from "../Tips/records/gains";
import { MIRROR, pieceProps } from "../VQAntique/rules";
import { showAntiqueSign } from "../VQAntique/antiqueLook";
import { showArtifactStar, VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { NewArtifactView } from "./NewArtifactView";
import { VQGetNewArtifactCtrl } from "./VQGetNewArtifactCtrl";

/** A lost answer frees the button after this time. */
const LOCK_MS = 3000;
/**
 * Counted from the end of m_t2, so the multipliers stay readable for a second after the reveal has
 * come to rest.
 */
const MULTIPLIER_SHOWN_MS = 1000;
const STAR_SOUND = 10155;
const [NO_ARROW, DOWN, UP] = [0, 1, 2];

/** A find under its dust: the player wipes it, and sees what it is worth. */
export class VQGetNewArtifactView extends NewArtifactView<UI_VQGetNewArtifactView> {
  static override ui = UI_VQGetNewArtifactView;

  /**
   * Taken at the tap, given back by a failed request or by the timer; the granted answer leaves it
   * alone and changes the style instead, which refuses further taps by itself.
   */
  sendLock = false;
  newScore = 0;
  oldScore = 0;
  newPrice = 0;
  oldPrice = 0;

  private props: [key: string, value: number, maximum: number][] = [];
  private animatesSigns = false;
  /** A copy has been wiped here, not a mirror taken to the only one. */
  private isCopy = false;
  /** The marks that the piece had before this look. */
  private marks = Infinity;

  override onAwake(): void {
    const { ui } = this;
    this.sendLock = false;
    this.newScore = this.oldScore = this.newPrice = this.oldPrice = 0;
    ui.m_btn_use.onClick(this, this.onClosePanel);
    ui.m_list_prop.itemRenderer = (index, cell) => this.onPropRender(index, cell);
    ui.m_list_sign.itemRenderer = (index, cell) => this.onSignRender(index, cell);
    GSMIns.onGranted(eCmdType.artifactIdentify, this, this.onArtifactIdentify);
    ResManager.getFguiRes(ui.m_bgLight, "VQGetNewArtifactLight", "bg_light");
    for (const light of [ui.m_fx0, ui.m_fx1])
      ResManager.getFguiRes(light, "VQBattleStartVFX2", "BattleStartLight2");
  }

  override onEnable(record: VQGetNewArtifactData): void {
    super.onEnable(record);
    const { piece } = this;
    if (!record || !piece) return this.closePanel();
    // A result that was cut off by a lost line waits as it is.
    const isKnown = piece.oldScore > -1;
    // An oldScore of -1 means not yet identified; 0 is already a result, just one without an
    // earlier score to compare.
    record.style = isKnown ? GetNewArtifactStyle.Identify : GetNewArtifactStyle.GetNew;
    if (isKnown) this.takeScores();
    const isAgain = piece.num === 0 && !isKnown;
    this.ui.m_btn_active.title = isAgain ? `用镜再照 x${MIRROR[1]}` : "擦亮鉴定";
    this.refresh();
    // Comes after refresh, which has just written the banner that this replaces.
    if (isAgain) this.showClean();
    void this.getNewAni();
  }

  /** A result whose answer was lost with the line is shown as it would have been. */
  protected override redraw(): void {
    const isKnown = (this.piece?.oldScore ?? -1) > -1;
    if (!isKnown || this.data.style !== GetNewArtifactStyle.GetNew) return;
    this.takeScores();
    void this.showResult();
  }

  async getNewAni(): Promise<void> {
    const { ui } = this;
    // Auto mode skips the entrance and shows the score at once. By hand the button gets its
    // handler when m_t0 has ended, so a tap during the entrance asks nothing.
    if (this.data.isAuto) this.refreshQ(this.piece?.score ?? 0);
    else await played(ui.m_t0);
    if (!this.destroyed) ui.m_btn_active.setClick(() => void this.onActiveClick());
  }

  /** The lock holds from the tap on, so that two quick taps ask once. */
  async onActiveClick(): Promise<void> {
    if (this.sendLock || this.data.style !== GetNewArtifactStyle.GetNew) return;
    const isAgain = this.piece?.num === 0;
    // Too few mirrors end the tap before the lock is taken, so the button stays usable.
    if (isAgain && !DC.chkItemCostEnough([MIRROR])) return;
    this.sendLock = true;
    this.isCopy = !isAgain;
    // Counted before the request, since the piece holds the new marks once the answer is in: 2
    // before and 3 after let comparison speak of a new one.
    this.marks = this.piece?.signs.length ?? 0;
    // The time runs from the tap, so the wiping motion and the wait for the answer share these
    // three seconds.
    timer.once(LOCK_MS, this, this.unlock);
    E.ins.event(EventName.VQ_GET_NEW_ARTIFACT_CLICK_ACTIVE_BTN);
    await played(this.ui.m_t1);
    if (this.destroyed) return;
    const action = isAgain ? IdentifyAction.Again : IdentifyAction.Identify;
    ask(this, eCmdType.artifactIdentify, {
      value: [action, this.id],
      onFailed: () => this.unlock(),
    });
  }

  onArtifactIdentify({ value2: [, kind, id] }: Granted<eCmdType.artifactIdentify>): void {
    if (id !== this.id || kind !== IdentifyAction.Identify) return;
    this.takeScores();
    void this.showResult();
  }

  async showResult(): Promise<void> {
    if (this.data.isAuto) {
      this.data.style = GetNewArtifactStyle.Identify;
      return this.refresh();
    }
    // Set before showMsg, whose refresh fills the list of marks with a renderer that reads this
    // flag.
    this.animatesSigns = true;
    await this.showMsg();
  }

  async showMsg(): Promise<void> {
    const { ui } = this;
    this.data.style = GetNewArtifactStyle.Identify;
    this.refresh();
    // Hooks run at labels inside the transition, so they must be set before it plays; they are
    // taken off below so that a later run of m_t2 does not fire them again.
    ui.m_t2.setHook("star_dis", () => this.playStarAni());
    ui.m_t2.setHook("list_dis", () => {
      for (const cell of ui.m_list_prop.cells) cell.m_rise.play();
    });
    SoundUtils.ins.playSoundById(SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND);
    await played(ui.m_t2);
    if (this.destroyed) return;
    ui.m_t2.setHook("star_dis", null);
    ui.m_t2.setHook("list_dis", null);
    timer.once(MULTIPLIER_SHOWN_MS, this, this.hideMult);
  }

  hideMult(): void {
    for (const tag of this.ui.m_list_sign.cells) tag.m_mult.visible = false;
  }

  /** All of them come back within one frame. */
  playStarAni(): void {
    const stars = this.ui.m_stars.cells;
    // With five stars the delays are 0.2, 0.4, 0.6 and 0.8 ms after the first, which appears
    // directly.
    stars.forEach((star, index) => {
      star.m_icon.visible = false;
      const show = () => {
        if (star.isDisposed) return;
        star.m_icon.visible = true;
        SoundUtils.ins.playSoundById(STAR_SOUND);
      };
      if (index === 0) show();
      else timer.once(index / stars.length, star, show);
    });
  }

  refreshQ(score: number): void {
    const [code, quality] = VQAntiqueMgr.getQualityByScore(score);
    const { m_lab_quality, m_lab_score } = this.ui;
    m_lab_quality.m_title.text = quality;
    m_lab_score.text = String(score);
    const look = VQQualityTbl.getCfg(code);
    m_lab_score.color = look?.stroke2 ?? m_lab_score.color;
  }

  onPropRender(index: number, cell: PropRow): void {
    const [key, value] = this.props[index];
    const unit = VQPropTbl.getCfg(key)?.unit ?? "";
    // Percentages are kept in hundredths: 1250 becomes 12.5 and reads +12.5%. Number drops the
    // zeros that toFixed leaves.
    const shown = unit === "%" ? Number((value / 100).toFixed(2)) : value;
    cell.m_title.text = VQPropTbl.getName(key);
    cell.m_value.text = value === 0 ? "" : `+${shown}${unit}`;
    const { newScore, oldScore } = this;
    // Compares the scores of the whole piece, not this property, so all rows show the same arrow:
    // 80 after 60 gives UP in each.
    cell.m_arrow.selectedIndex = newScore === oldScore ? NO_ARROW : newScore > oldScore ? UP : DOWN;
    if (this.data.style === GetNewArtifactStyle.Identify) cell.m_rise.play();
  }

  /** With the result, it is collected; under its dust, it goes on waiting on its shelf. */
  override onClosePanel(): void {
    if (this.isTaken) return;
    // Under the dust a pending request blocks closing until it fails, is answered or LOCK_MS runs
    // out.
    if (this.sendLock && this.data.style === GetNewArtifactStyle.GetNew) return;
    if (this.data.style === GetNewArtifactStyle.Identify) return this.collect();
    VQGetNewArtifactCtrl.ins.putOff();
    this.closePanel();
  }

  protected override onCollected(): void {
    // With num at 1 another copy waits and the style goes back to the dust; at 0 it stays with the
    // result.
    const isMore = (this.piece?.num ?? 0) > 0;
    this.data.style = isMore ? GetNewArtifactStyle.GetNew : GetNewArtifactStyle.Identify;
    super.onCollected();
  }

  /** A piece from his shelf has not just come to light, and bears no dust. */
  private showClean(): void {
    const { m_banner, m_wait, m_dust, m_icon } = this.ui;
    m_banner.text = "再看一眼";
    m_wait.text = "老相识了。借面镜子，看看漏了什么。";
    m_dust.alpha = 0;
    m_icon.color = "#FFFFFF";
  }

  private unlock(): void {
    this.sendLock = false;
  }

  private takeScores(): void {
    const { piece } = this;
    if (!piece) return;
    this.newScore = piece.score;
    this.oldScore = piece.oldScore;
    this.newPrice = piece.price;
    this.oldPrice = piece.oldPrice;
  }

  private onSignRender(index: number, cell: SignTag): void {
    const signs = this.piece?.signs ?? [];
    cell.m_mult.visible = true;
    showAntiqueSign(signs[index], cell);
    if (this.animatesSigns && index === signs.length - 1) cell.m_t0.play();
  }

  private refresh(): void {
    const { ui, piece } = this;
    if (!piece) return;
    const isKnown = this.data.style === GetNewArtifactStyle.Identify;
    ui.m_style.selectedIndex = this.data.style;
    ui.m_banner.text = isKnown ? "看清楚了" : "出土了";
    ui.m_light.quality = isKnown ? VQAntiqueMgr.getAntiqueOrSuitQuality(this.id)[0] : 0;
    showArtifactStar(ui.m_stars, piece);
    if (!isKnown) return;
    this.refreshQ(piece.score);
    ui.m_lab_price.text = StringUtils.convertNum(piece.price);
    ui.m_list_sign.numItems = piece.signs.length;
    const most = new Map<string, number>(VQAntiqueMgr.getArtifactMaxProp(this.id));
    this.props = pieceProps(piece).map(([key, value]: AttrPair): [string, number, number] => [
      key,
      value,
      most.get(key) ?? value,
    ]);
    // Comes after props, which onPropRender indexes into.
    ui.m_list_prop.numItems = this.props.length;
    ui.m_note.text = this.oldScore > 0 ? this.comparison() : "";
  }

  /** A result that comes up again may be a copy's or a mirror's: what it says is true of both. */
  private comparison(): string {
    const { newScore, oldScore } = this;
    // Equal scores are not better: 60 after 60 leaves the earlier copy in place or, after a
    // mirror, reports nothing higher.
    const isBetter = newScore > oldScore;
    if (this.isCopy)
      return isBetter
        ? `比原来那件（完整度${oldScore}）好，换上它`
        : `原来那件（完整度${oldScore}）留着，这件拆成残片`;
    const integrity = isBetter
      ? `完整度从${oldScore}到了${newScore}`
      : `没有更高，仍按完整度${oldScore}算`;
    // marks is Infinity unless the player asked in this view, so a result found on opening never
    // claims a new mark.
    const hasNewMark = (this.piece?.signs.length ?? 0) > this.marks;
    return hasNewMark ? `${integrity}，又看出一处印记` : integrity;
  }
}

/**
 * Resolves when the transition reports its end; the view may be gone by then, so callers check
 * destroyed before they go on.
 */
const played = (transition: Transition): Promise<void> =>
  new Promise((done) => transition.play(() => done()));
