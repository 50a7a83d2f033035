import "../VQPetDesc/VQPetDesc";

import { FunctionOpenType } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { Reason } from "../../../message/reason";
import { UI_VQPetConflateView } from "../../../res/ui/VQPetConflate";
import { DC } from "../../manager/DataCenter";
import { offer } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { isNeedShowRZQiPao, recordShowRZQiPao, RZQiPaoTypeEm } from "../../VQDefines";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { PetMgr } from "../VQPet/PetMgr";
import { NOTHING_TO_COMPOSE, qualityOf } from "../VQPet/rules/compose";
import { planQuickCompose } from "../VQPet/rules/quickCompose";
import type { VQPetIcon } from "../VQPet/VQPetIcon";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { PetComposeBase, risenIn } from "./PetComposeBase";

/** The bag's screen for composing: any pet can be the main one, and one key does the low ranks. */
export class VQPetConflateView extends PetComposeBase<UI_VQPetConflateView> {
  static override ui = UI_VQPetConflateView;
  override blockOther = true;

  /** The pets whose materials are all in the bag. */
  private ready = new Set<number>();
  private canQuick = false;

  /** By the plan that the server carries out, so that no dot calls for what it refuses. */
  checkQuickCompose(): boolean {
    const spare = PetMgr.getAllPets(false, false, true).filter((pet) => !PetMgr.getUseOf(pet));
    return planQuickCompose(PetMgr.getLineupPets(), spare).length > 0;
  }

  onRightClick(): void {
    this.setMain(undefined);
    this.refresh();
    const before = PetMgr.getAllPets(true, false, true);
    PetMgr.petComposeC2GS(0, 0, [], 1, (answer) => void this.celebrate(before, risenIn(answer)));
    const { m_bubble } = this.ui.m_right;
    if (m_bubble.visible) recordShowRZQiPao(RZQiPaoTypeEm.Pet);
    m_bubble.visible = false;
  }

  override refresh(): void {
    super.refresh();
    const { m_descView, m_right } = this.ui;
    const main = DC.getDeputyById(this.selectPet?.id ?? 0);
    if (main) m_descView.refresh(main);
    this.canQuick = this.checkQuickCompose();
    const canQuick = !this.whyNoQuick();
    m_right.m_red.count = Number(canQuick);
    // Over the materials of a chosen pet it would hide those that cannot serve.
    m_right.m_bubble.visible = canQuick && !this.selectPet && isNeedShowRZQiPao(RZQiPaoTypeEm.Pet);
  }

  override onUseRender(index: number, cell: VQPetIcon): void {
    super.onUseRender(index, cell);
    if (this.selectPet) return;
    const pet = this.usable[index];
    const isUsed = DC.isDeputyUsed(pet.id);
    cell.setData(pet);
    cell.setPetUsed(isUsed);
    cell.m_red.improves = this.ready.has(pet.id);
  }

  override onAwake(): void {
    super.onAwake();
    offer(this, this.ui.m_right, this.whyNoQuick, this.onRightClick);
    this.ui.m_btn_change.onClick(this, () => this.choose(undefined));
    VQReddotManager.ins.bindReddot(this.ui.m_left.m_red, VQReddotConst.petCompose);
  }

  override onEnable(): void {
    if (!this.ui || this.ui.isDisposed) return;
    this.begin(undefined);
    this.refresh();
  }

  protected override onUseClick(pet: DeputyGS2C): void {
    if (this.selectPet) super.onUseClick(pet);
    else this.choose(pet);
  }

  /** Without a main pet the list offers all that have a next rank, the ready ones first. */
  protected override sortCandidates(): [DeputyGS2C[], DeputyGS2C[]] {
    if (this.selectPet) return super.sortCandidates();
    const pets = PetMgr.getAllPets().filter(({ cfgId }) => VQPetTbl.getDeputyCfg(cfgId));
    this.ready = new Set(pets.filter((pet) => PetMgr.checkCanCompose2(pet)[0]).map(({ id }) => id));
    const weight = (pet: DeputyGS2C) =>
      2 * Number(this.ready.has(pet.id)) + Number(DC.isDeputyUsed(pet.id));
    // Those of one kind side by side: they are each other's materials.
    return [
      pets.sort(
        (a, b) => weight(b) - weight(a) || qualityOf(b) - qualityOf(a) || a.cfgId - b.cfgId,
      ),
      [],
    ];
  }

  private whyNoQuick(): Reason {
    return (
      whyNotOpen(FunctionOpenType.PetQuickConflate) ??
      (this.canQuick ? undefined : NOTHING_TO_COMPOSE)
    );
  }

  private choose(main: DeputyGS2C | undefined): void {
    if (this.msgLock) return;
    this.setMain(main);
    this.refresh();
    this.ui.m_list_use.scrollPane.scrollTop();
    this.ui.m_t0.play();
  }
}
