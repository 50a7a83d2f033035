/*
 * Shows one pet of the lineup with its figure, the attributes its gems give, its holes and the
 * gems of the bag. Taps on a bag gem and on a set gem both end in openTip, which hands the tip a
 * ready change, and the tip sends it; taking everything off asks directly. When the reply has been
 * applied, VQ_GEMSTONE_PUT_ON_OFF brings the sound and the redraw. The arrows go through the ids
 * collected in onEnable, and showPet switches to the pet they lead to.
 */
import { GemOpType, SoundEnum } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { UI_VQGemstoneInlayView } from "../../../res/ui/VQGemstone";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { ViewMusic } from "../../manager/ViewMusic";
import { VQGemStoneHoleUnlockTbl, VQGemStoneTbl, VQPetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { PetMgr } from "../VQPet/PetMgr";
import { sumProps } from "../VQProp/attributes";
import { lineupPets } from "../VQProp/power";
import { propText } from "../VQProp/propText";
import { GemBagMode, GemstoneBagComp } from "./GemstoneBagComp";
import { showHole, shownHoles } from "./holes";
import { isHoleOpen } from "./rules";
import { type GemEntry, setGemEntry } from "./VQGem";
import { type GemChange, VQGemstoneCtrl } from "./VQGemstoneCtrl";

const PET_SCALE = 2.2;
/** So many attributes fit into a line. */
const PROPS_IN_LINE = 4;
/**
 * Heights of the attribute text with one line and with two.
 */
const [ONE_LINE, TWO_LINES] = [64, 100];

/** One pet's holes above the gems of the bag. Without arguments it shows the lineup from its first pet. */
export class VQGemstoneInlayView extends FUIBase<UI_VQGemstoneInlayView> {
  static override ui = UI_VQGemstoneInlayView;
  override blockOther = true;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  private readonly music = new ViewMusic(this, SoundEnum.VQ_EquipGemBGM);
  private bag!: GemstoneBagComp;
  /**
   * The id is kept, not the pet, so that each look goes to the current lineup. 0 stands for no
   * pet.
   */
  private petId = 0;
  /** Those that the arrows lead through. */
  private petIds: number[] = [];

  /** Nothing unless it stands in the lineup. */
  private get pet(): DeputyGS2C | undefined {
    return VQGemstoneCtrl.lineupPet(this.petId);
  }

  private get emptyHole(): number {
    return this.pet ? VQGemstoneCtrl.getPetEmptyHoleIdx(this.pet) : -1;
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.bag = new GemstoneBagComp().wrap(ui.m_bag);
    // The dot depends on the pet alone: either the gems of the bag all carry it, or none does.
    this.bag.decorate = (_, cell) => cell.m_item.setRed(false, this.emptyHole >= 0);
    // The hole is looked up at the tap, so one that has been filled or is awaited since the last
    // redraw is not offered. At -1 the tip opens without a change.
    ui.m_bag.m_list.onClickItem(this, (_, at) =>
      this.openTip(this.bag.getBagItemData(at), GemOpType.PutOn, this.emptyHole),
    );
    ui.m_holes.onClickItem(this, (_, hole) => this.onClickHole(hole));
    ui.m_left.onClick(this, () => this.turn(-1));
    ui.m_right.onClick(this, () => this.turn(1));
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_off.onClick(this, this.takeAllOff);
    ui.m_btn_synt.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGemstoneSyntView),
    );
  }

  override onEnable(args?: [pet: DeputyGS2C, pets: readonly DeputyGS2C[]]): void {
    const pets = args?.[1] ?? lineupPets(DC.selfVo);
    E.ins.on(EventName.VQ_GEMSTONE_PUT_ON_OFF, this, this.onPutOnOff);
    this.music.start();
    // Pets that are not in use are left out, so the arrows may lead through fewer pets than the
    // caller has passed.
    this.petIds = pets.map(({ id }) => id).filter((id) => DC.isDeputyUsed(id));
    this.bag.setType(GemBagMode.Attribute);
    this.bag.setAutoFilterFun(() => true);
    this.showPet(args?.[0] ?? pets.at(0));
    // This has to follow showPet, which sets petId. The arrows are hidden with a single pet, and
    // also when the shown pet is not among those they lead through, as turn would then start from
    // index -1.
    this.ui.m_left.visible = this.ui.m_right.visible =
      this.petIds.length > 1 && this.petIds.includes(this.petId);
  }

  override onDisable(): void {
    this.music.stop();
  }

  private turn(step: number): void {
    // Both ends wrap around. With three pets a step right from index 2 gives 3 % 3 = 0; a step
    // left from index 0 gives -1, which at() reads as the last one.
    const at = (this.petIds.indexOf(this.petId) + step) % this.petIds.length;
    this.showPet(VQGemstoneCtrl.lineupPet(this.petIds.at(at)));
  }

  private showPet(pet: DeputyGS2C | undefined): void {
    const row = pet && VQPetTbl.getCfg(pet.cfgId);
    // Set before redraw, which finds the pet through this id. Without a pet the screen still
    // opens, with a notice in place of the name and no holes.
    this.petId = pet?.id ?? 0;
    const { userPetTaletData: talents } = DC.selfVo;
    this.ui.m_name.text = row
      ? `${PetMgr.getPetName(row.id, talents)}  ${pet.lv}级`
      : "没有上阵的灵兽";
    if (row) void PetMgr.createPetSpine(row.id, this.ui.m_figure, PET_SCALE, false, null, talents);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, pet } = this;
    const props = sumProps((pet?.gemIdArr ?? []).map((id) => VQGemStoneTbl.getCfg(id)?.prop));
    ui.m_c1.selectedPage = pet ? "inLineup" : "outside";
    // With six attributes the first line takes four and the second two, and the height goes from
    // 64 to 100.
    const lines = [props.slice(0, PROPS_IN_LINE), props.slice(PROPS_IN_LINE)].map(propText);
    ui.m_props.set({
      text: lines.filter(Boolean).join("\n") || "还没有镶宝石",
      height: lines[1] ? TWO_LINES : ONE_LINE,
    });
    // The gray tells that there is nothing to take off; takeAllOff looks at the holes itself and
    // answers such a tap with a notice.
    ui.m_btn_off.grayed = props.length === 0;
    // The list is emptied on purpose, or the holes of the pet shown before would stay.
    if (!pet) ui.m_holes.numItems = 0;
    else
      ui.m_holes.setData(shownHoles(pet), (row, cell, hole) => {
        showHole(cell.m_item, pet, hole);
        // A set gem shows its own level, an empty open hole an invitation, and a closed one the
        // pet level that opens it.
        const level = VQGemStoneTbl.getCfg(pet.gemIdArr[hole])?.level;
        cell.m_title.text = level
          ? `${level}级`
          : isHoleOpen(pet, hole)
            ? "可镶嵌"
            : `${row.unlock_level}级开`;
      });
    this.bag.refresh();
  }

  private onPutOnOff(opType: GemOpType): void {
    SoundUtils.ins.playSoundById(
      opType === GemOpType.PutOff ? SoundEnum.VQ_EquipGemXZ : SoundEnum.VQ_EquipGemXQ,
    );
    this.redraw();
  }

  /**
   * A set gem opens the tip that takes it off, an open hole points to the bag, and a closed one
   * names its level. The unlock table counts holes from 1, so hole 0 has row 1.
   */
  private onClickHole(hole: number): void {
    const { pet } = this;
    const gemId = pet?.gemIdArr[hole];
    if (gemId) this.openTip(setGemEntry(this.petId, hole, gemId), GemOpType.PutOff, hole);
    else if (pet && isHoleOpen(pet, hole)) FloatEffect.upItems("在下面挑一颗宝石");
    else
      FloatEffect.upItems(`灵兽 ${VQGemStoneHoleUnlockTbl.getCfg(hole + 1)?.unlock_level} 级开启`);
  }

  private openTip(entry: GemEntry, opType: GemOpType, gemPos: number): void {
    const { petId } = this;
    // A negative hole means that none is free; the tip then shows the gem but has nothing to offer
    // for it.
    const change: GemChange | undefined =
      gemPos < 0
        ? undefined
        : { opType, petId, changeGemArr: [{ gemId: entry.gemId, petId, gemPos }] };
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGemstoneTip, {
      args: [entry, change],
      showAni: enumWindowAniType.Scale,
    });
  }

  private takeAllOff(): void {
    const { petId } = this;
    // Empty holes are skipped while the others keep their index: [6101, 0, 6201] gives the holes 0
    // and 2, in a single request.
    const changeGemArr = (this.pet?.gemIdArr ?? []).flatMap((gemId, gemPos) =>
      gemId ? { gemId, petId, gemPos } : [],
    );
    if (changeGemArr.length > 0)
      VQGemstoneCtrl.rGemPut({ opType: GemOpType.PutOff, petId, changeGemArr });
    else FloatEffect.upItems("还没有镶宝石");
  }
}
