/*
 * Shows a single collectible in a popup and lets a tap identify it if it is still unknown. Only
 * the id is kept from the record, and the piece is looked up by it whenever it is needed. A tap
 * cuts a running animation short, asks for identification or closes, depending on the state; the
 * answer arrives as an event and plays the reveal. Auto exploring and the fake world stand still
 * from opening until onDestroy, which also reports the popup as complete.
 */
import { timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import { UI_VQCollectionGetNewView } from "../../../res/ui/VQCollection/tips";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQCollectibleInfoTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import type { VQCollectionGetNewData } from "../Tips/records/gains";
import { TipsBase } from "../Tips/TipsBase";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { gradeOf } from "./pieceLook";
import { pieceProps } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { showLines } from "./showLines";
import { FakeWorldMgr } from "../fakeWorld/mgr/FakeWorldMgr";

enum Style {
  Unknown = 0,
  Known = 1,
}

/** A lost answer frees the popup after this time. */
const LOCK_MS = 3000;
const PLACE = 520;
const LARGEST_CELL = 260;
const { VQCollectionGetNewView: popup } = UINameConst;

/** A collectible that has just been found. One of quality comes under its dust, which a tap blows off. */
export class VQCollectionGetNewView extends TipsBase<
  UI_VQCollectionGetNewView,
  VQCollectionGetNewData
> {
  static override ui = UI_VQCollectionGetNewView;

  /** The collectible's own id: the pooled record is reset for the next tips. */
  private id = "";
  /**
   * Set from sending until the answer, a failure or the timeout, so that repeated taps send one
   * request.
   */
  private isAsking = false;
  /**
   * A tap and the automatic closing can both call leave; only the first of them closes the panel.
   */
  private isClosing = false;

  override onAwake(): void {
    this.ui.m_mask.onClick(this, this.onMaskClick);
  }

  override onEnable(record: VQCollectionGetNewData): void {
    super.onEnable(record);
    this.id = record?.id ?? "";
    this.isAsking = this.isClosing = false;
    E.ins
      .on(EventName.VQ_COLLECTION_IDENTIFY, this, this.onIdentify)
      .on(EventName.VQ_COLLECTION_ASK_FAILED, this, this.unlock);
    // The pause is held under this popup's name, and onDestroy has to give the same name to lift
    // it.
    VQAutoExploreMgr.ins.setPause(true, popup.uiName);
    FakeWorldMgr.ins.pause();
    this.refresh();
    this.ui.m_t0.play();
    // An unknown piece gets this effect later, from onIdentify.
    if (this.item?.isIdentify) this.playEffectByQuality();
    // Under its dust it goes on calling from the bag.
    closeByItself(this, this.leave);
  }

  /** The line may have taken the answer with it, and not the result. */
  protected override redraw(): void {
    // The page of m_style tells what has been drawn, the item what is known by now. If they
    // differ, the reveal was missed and is played here; its refresh turns the page, so a further
    // redraw does not repeat it.
    const isCovered = this.ui.m_style.selectedIndex === Style.Unknown;
    if (isCovered && this.item?.isIdentify) this.onIdentify(this.id);
  }

  override onDestroy(): void {
    VQAutoExploreMgr.ins.setPause(false, popup.uiName);
    FakeWorldMgr.ins.resume();
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }

  private get item() {
    return VQCollectionDataMgr.ins.getCollectionById(this.id);
  }

  private refresh(): void {
    const { ui, item } = this;
    if (!item) return;
    const kind = VQCollectibleInfoTbl.getCollectibleCfg(item.cfgId);
    const variant = VQCollectibleInfoTbl.getCfg(item.cfgId);
    ui.m_style.selectedIndex = item.isIdentify ? Style.Known : Style.Unknown;
    ui.m_light.quality = gradeOf(item.cfgId);
    ui.m_piece.showWithin(item, PLACE, LARGEST_CELL);
    ui.m_name.text = item.isIdentify ? `${kind?.name ?? ""} ${variant?.lv ?? 1}级` : "？？？";
    ui.m_worth.text = `价值 ${StringUtils.convertNum(item.price)}`;
    showLines(ui.m_props, pieceProps(item));
    ui.m_desc.text = kind?.desc ?? "";
  }

  private onMaskClick(): void {
    const { ui, item } = this;
    if (!item) return this.leave();
    if (item.isIdentify) {
      // The first tap ends an animation and a later one leaves, so a quick tap does not close the
      // popup before the piece is seen.
      const running = [ui.m_t0, ui.m_t1].find(({ playing }) => playing);
      if (running) running.stop();
      else this.leave();
      return;
    }
    if (this.isAsking) return;
    // Here too the opening animation is cut first, and only the next tap asks.
    if (ui.m_t0.playing) return ui.m_t0.stop();
    this.isAsking = VQCollectionDataMgr.sendIdentify(this.id);
    if (this.isAsking) timer.once(LOCK_MS, this, this.unlock);
  }

  private leave(): void {
    if (this.isClosing) return;
    this.isClosing = true;
    this.closePanel();
  }

  private unlock(): void {
    this.isAsking = false;
  }

  private onIdentify(id: string): void {
    // The event goes out for any identified piece, and this popup answers only for its own.
    if (id !== this.id) return;
    this.unlock();
    const { ui } = this;
    this.playSound();
    // The hook is set before m_t1 plays, so that the effects are ready when the animation reaches
    // its "effect" point.
    ui.m_t1.setHook("effect", () => {
      ResManager.getResAndPlayGloader(ui.m_fx0, "VQBattleStartVFX2", "BattleStartLight2");
      ResManager.getResAndPlayGloader(ui.m_fx1, "VQEffectCultivationPropUp", "Effect");
      this.playSound();
    });
    // Drawn before the animation starts, so that it already uncovers the known piece with its name
    // and level.
    this.refresh();
    ui.m_t1.play();
    this.playEffectByQuality();
  }

  private playSound(): void {
    SoundUtils.ins.playSoundById(SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND);
  }

  /** The better the piece, the larger the light. */
  playEffectByQuality(): void {
    // Grades up to 4 get the first effect, 5 and 6 the second, and 7 or more the last.
    const grade = gradeOf(this.item?.cfgId ?? 0);
    const [packageName, name] =
      grade <= 4
        ? ["VQBattleStartVFX2", "BattleStartLight2"]
        : grade <= 6
          ? ["VQAntiqueBigLight3", "BigLight3"]
          : ["VQAntiqueBigLight", "BigLight"];
    ResManager.getResAndPlayGloader(this.ui.m_fx2, packageName, name);
  }
}
