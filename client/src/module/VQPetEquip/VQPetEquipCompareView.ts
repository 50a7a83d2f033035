/*
 * Shows one piece next to the worn one and turns taps, or a countdown that runs out, into requests
 * sent by VQPetEquipCompareCtr. Each opening puts new arguments into `data`, from which texts,
 * gain and requests are read. A plain look closes itself as soon as a wear request is tried, while
 * an offer stays until the controller shows the next one or closes the panel.
 */
import { timer } from "../../../../engine";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { onPaper } from "../../../res/ui/VQCommon";
import { type PieceCard, UI_VQPetEquipCompareView } from "../../../res/ui/VQPetEquip";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { MsgLock } from "../../tools/MsgLock";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { shownGrade } from "../item/rewardLook";
import { askToConfirm } from "../Tips/askToConfirm";
import { PetMgr } from "../VQPet/PetMgr";
import { PetEquipMgr } from "./PetEquipMgr";
import {
  type CompareArgs,
  EquipTipEm,
  isOutdone,
  VQPetEquipCompareCtr,
} from "./VQPetEquipCompareCtr";

/**
 * Handed to getProp and getNewAffixProp as the separator and used again in showCard to split their
 * texts, so Attack:12 becomes the title Attack and the value +12.
 */
const LINK = ":";

/** A piece beside the one that the pet wears in its slot. */
export class VQPetEquipCompareView extends FUIBase<UI_VQPetEquipCompareView> {
  static override ui = UI_VQPetEquipCompareView;
  declare data: CompareArgs;

  /**
   * Shared by both buttons and the countdown, so while it is set neither a second tap nor the
   * other action sends anything.
   */
  private readonly lock = new MsgLock();
  private secondsLeft = 0;

  /** Of the new piece over the worn one; 0 without one. */
  private get gain(): number {
    const { newEquip, oldEquip } = this.data;
    return oldEquip ? this.scoreOf(newEquip) - this.scoreOf(oldEquip) : 0;
  }

  refreshView(): void {
    const { ui } = this;
    const { newEquip, oldEquip, pet, isWareEquip, isDelEquip, tipEm } = this.data;
    ui.m_pet.setData(pet);
    ui.m_petName.text = PetMgr.getPetName(pet.cfgId, DC.selfVo.userPetTaletData) ?? "";
    ui.m_old.visible = oldEquip !== undefined;
    if (oldEquip) this.showCard(ui.m_old, oldEquip, "穿戴中", 0);
    this.showCard(
      ui.m_new,
      newEquip,
      isWareEquip ? "穿戴中" : isDelEquip ? "新获得" : "背包中",
      this.gain,
    );
    // A piece that is not worn, shown for a pet not in use, gets the page none, which hides the
    // whole bar below.
    ui.m_c1.selectedPage = isWareEquip ? "worn" : DC.isDeputyUsed(pet.id) ? "offer" : "none";
    // The promise to break up rests on isOutdone, the same test that passOn applies to the old
    // piece after sending.
    ui.m_btn_replace.title = isWareEquip
      ? "卸下"
      : !oldEquip
        ? "穿戴"
        : isDelEquip && isOutdone(oldEquip)
          ? "替换并分解"
          : "替换";
    ui.m_btn_close.visible = !isDelEquip;
    ui.m_bar.visible =
      !(tipEm === EquipTipEm.Tip && !isWareEquip) && ui.m_c1.selectedPage !== "none";
  }

  /**
   * Only a loss asks first: 120 against a worn 150 is a gain of -30 and brings the question, while
   * equal scores or an empty slot give 0 and send at once.
   */
  onClickReplace(): void {
    if (this.gain < 0)
      this.confirm("要替换的装备弱于身上的装备，确定要替换吗？", this.sendReplaceMsg);
    else this.sendReplaceMsg();
  }

  onClickSell(): void {
    if (this.gain > 0) this.confirm("要分解的装备强于当前的装备，确定要分解吗？", this.sendSellMsg);
    else this.sendSellMsg();
  }

  sendReplaceMsg(): void {
    if (this.lock.isLock) return;
    this.lock.addLock();
    const { newEquip, oldEquip, pet, idx, isWareEquip, isDelEquip } = this.data;
    const offers = VQPetEquipCompareCtr.ins;
    // Piece 0 empties the slot. passOn runs only after a request that went out, since otherwise
    // the pet still wears the old piece, which must then be neither broken up nor offered on.
    const isSent = offers.sendWear(pet.id, [idx], [isWareEquip ? 0 : newEquip.id]);
    if (!isDelEquip) this.close();
    else if (isSent && oldEquip) offers.passOn(oldEquip);
  }

  sendSellMsg(): void {
    if (this.lock.isLock) return;
    this.lock.addLock();
    VQPetEquipCompareCtr.ins.sendDecompose([this.data.newEquip.id]);
  }

  /** An offer is answered with the buttons only. */
  override onClosePanel(): void {
    if (!this.data.isDelEquip) this.close();
  }

  override onAwake(): void {
    this.ui.m_btn_replace.onClick(this, this.onClickReplace);
    this.ui.m_btn_sell.onClick(this, this.onClickSell);
    E.ins.on(EventName.VQ_PET_EQUIP_CHANGE, this, this.onEquipChange);
  }

  override onEnable(args: CompareArgs): void {
    this.data = args;
    this.countDown(args.times ?? 0);
    this.refreshView();
  }

  override onDisable(): void {
    this.lock.reset();
    // Without this curEqu would stay set, and settmentClose and showInfo would return early as
    // long as it is.
    if (this.data.isDelEquip) VQPetEquipCompareCtr.ins.endOffers();
  }

  private countDown(seconds: number): void {
    timer.clear(this, this.onLoop);
    this.secondsLeft = seconds;
    this.ui.m_msg.set({ text: seconds > 0 ? `${seconds}秒后自动穿戴` : "", visible: seconds > 0 });
    if (seconds > 0) timer.once(1000, this, this.onLoop);
  }

  /**
   * From 2 the text goes to 1 after a second, then vanishes at 0, and the piece is sent. Opening
   * with 0 sends nothing, as the send sits here and not in countDown.
   */
  private onLoop(): void {
    this.countDown(this.secondsLeft - 1);
    if (this.secondsLeft === 0) this.sendReplaceMsg();
  }

  /** A piece of the bag that has been broken up leaves nothing to look at. */
  private onEquipChange(): void {
    const { newEquip, isWareEquip, isDelEquip } = this.data;
    // Offers are left to the controller, and a worn piece is not in the bag, so its absence there
    // means nothing.
    if (
      !isDelEquip &&
      !isWareEquip &&
      !DC.selfVo.bagData.depEquArr.some(({ id }) => id === newEquip.id)
    )
      this.close();
  }

  /** The answer counts only for the piece that it was asked about. */
  private confirm(context: string, send: () => void): void {
    const { newEquip } = this.data;
    askToConfirm(context, () => {
      if (!this.destroyed && this.data.newEquip.id === newEquip.id) send.call(this);
    });
  }

  private scoreOf(piece: EquipGS2C): number {
    return PetEquipMgr.ins.getScore(piece, this.data.pet);
  }

  private showCard(card: PieceCard, piece: EquipGS2C, mark: string, gain: number): void {
    const manager = PetEquipMgr.ins;
    const row = manager.getConfig(piece.cfgId);
    const change = ` [color=${gain > 0 ? onPaper.gain : onPaper.warning}]${gain > 0 ? "+" : ""}${gain}[/color]`;
    card.m_mark.title = mark;
    card.m_piece.setData(piece);
    card.m_title.set({
      text: row?.name ?? "",
      color: ItemMgr.getQualityColor(shownGrade(row?.quality ?? 100) - 1),
    });
    card.m_score.text = `评分 ${StringUtils.convertNum(this.scoreOf(piece))}${gain === 0 ? "" : change}`;
    // Quality 0 marks a base property, drawn in the plain colour; an affix brings its own quality,
    // which picks the colour at one index less.
    const base = [...manager.getProp(piece, LINK).values].map((prop) => ({ prop, quality: 0 }));
    card.m_list.setData(
      [...base, ...manager.getNewAffixProp(piece, LINK)],
      ({ prop, quality }, line) => {
        const [title, value] = prop.split(LINK);
        line.title = title;
        line.m_value.set({
          text: `+${value}`,
          color: quality ? ItemMgr.getQualityColor(quality - 1) : onPaper.main,
        });
      },
    );
  }
}
