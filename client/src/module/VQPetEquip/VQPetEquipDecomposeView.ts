/*
 * Lists the pet equipment of the bag through three filters, marks what is chosen and sends that to
 * be broken up. redraw works out what is in sight and what is spare, then passes the surviving
 * selection to select, which draws the list and the rewards. The server's list of waiting pieces
 * is asked for on opening and again before all is chosen, and its answer redraws the view before
 * anything is selected from it.
 */
import type { UIList } from "../../../../engine";
import { eCmdType, fromJson } from "../../../message/commands";
import { EquipOwner, PetTypeEm, SoundEnum } from "../../../message/enums";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { EquipDisassembleMSG } from "../../../message/game/UserEquipMsg";
import { type FilterChip, UI_VQPetEquipDecomposeView } from "../../../res/ui/VQPetEquip";
import { ask, askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { mergePairs } from "../item/rules";
import { askToConfirm } from "../Tips/askToConfirm";
import { PetMgr } from "../VQPet/PetMgr";
import { PetEquipMgr } from "./PetEquipMgr";
import { rankOf } from "./rules";
import { bestPieces, improves } from "./VQPetEquipCompareCtr";

/**
 * Differs from 0, which the element filter offers as a choice of its own.
 */
const ANY = -1;
/** Entry n, from 1, lets through the grades of quality up to n. */
const QUALITIES = [
  "全部品质",
  "凡品",
  "良品及以下",
  "精品及以下",
  "珍品及以下",
  "奇品及以下",
  "绝品及以下",
];
/** From this grade of quality on the player is asked once more. */
const PRECIOUS = 5;
const ALL_NEEDED = "这些灵兽都还用得上";
const TYPES = [PetTypeEm.Animal, PetTypeEm.Machine, PetTypeEm.Sprite];

type Choice = [value: number, title: string];

const rowOf = ({ cfgId }: EquipGS2C) => PetEquipMgr.ins.getConfig(cfgId);
/**
 * Quality 350 gives grade 3; a piece without a config row gives 0.
 */
const gradeOf = (piece: EquipGS2C) => Math.floor((rowOf(piece)?.quality ?? 0) / 100);

/** Breaks up pet equipment of the bag. Only what is in sight can be chosen. */
export class VQPetEquipDecomposeView extends FUIBase<UI_VQPetEquipDecomposeView> {
  static override ui = UI_VQPetEquipDecomposeView;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  private readonly filter = { grade: ANY, element: ANY };
  /**
   * What the list shows, in the same order, so that the index of a tapped cell finds its piece.
   */
  private pieces: EquipGS2C[] = [];
  private spare: EquipGS2C[] = [];
  /** The ids of the pieces that wait for a pet. */
  private waiting: readonly number[] = [];
  /** In the order of the taps. */
  private selected: EquipGS2C[] = [];

  refreshItem(): void {
    const { ui, selected } = this;
    ui.m_rewards.show(mergePairs(selected.flatMap((piece) => rowOf(piece)?.decomposition ?? [])));
    ui.m_rewards.visible = selected.length > 0;
    ui.m_none.visible = selected.length === 0;
    ui.m_btn_opera.grayed = selected.length === 0;
    ui.m_btn_all.title = selected.length > 0 ? "清空" : "全选";
  }

  /**
   * A grayed button still gets here, hence the hint for an empty selection.
   */
  onOperaClick(): void {
    if (this.selected.length === 0) FloatEffect.upItems("未选择装备");
    else if (this.selected.some((piece) => gradeOf(piece) >= PRECIOUS))
      askToConfirm("其中有高品质的装备，确定要分解吗？", () => this.destroyed || this.breakUp(), {
        // breakUp reads the selection when the player confirms, not as it was at the tap, so it
        // must still hold something.
        holds: () => this.selected.length > 0,
      });
    else this.breakUp();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_quality.items = QUALITIES;
    ui.m_quality.selectedIndex = 0;
    ui.m_quality.onChanged(this, this.redraw);
    ui.m_list.onClickItem(this, (_, index) => this.toggle(this.pieces[index]));
    offer(this, ui.m_btn_all, this.whyNoneSpare, this.tapAll);
    ui.m_btn_opera.onClick(this, this.onOperaClick);
  }

  override onEnable(): void {
    this.inquire();
    this.redraw();
  }

  protected override inquire(): void {
    this.askForWaiting();
  }

  protected override redraw(): void {
    const { ui, filter } = this;
    const bag = DC.selfVo.bagData.depEquArr.toSorted((a, b) => rankOf(a) - rankOf(b));
    const grades = new Map(
      bag.flatMap((piece) => rowOf(piece) ?? []).map((row) => [row.grade, row.gradeDes]),
    );
    // Once the last piece of the chosen grade has left the bag its chip is gone too, and the
    // filter would hide everything with no chip to show why.
    if (!grades.has(filter.grade)) filter.grade = ANY;
    this.showFilter(ui.m_list_grade, "grade", [[ANY, "全部阶"], ...grades]);
    this.showFilter(ui.m_list_element, "element", [
      [ANY, "全部系"],
      [0, "通用"],
      ...TYPES.map((type): Choice => [type, PetMgr.getPetTypeCN2(type)]),
    ]);

    // Index 0 sets no limit. Index 3 lets quality 399 through and keeps 400 out.
    const topGrade = ui.m_quality.selectedIndex || Infinity;
    this.pieces = bag.filter((piece) => {
      const row = rowOf(piece);
      return (
        row &&
        [ANY, row.grade].includes(filter.grade) &&
        [ANY, row.element].includes(filter.element) &&
        gradeOf(piece) <= topGrade
      );
    });
    this.spare = this.findSpare();
    ui.m_empty.visible = this.pieces.length === 0;
    // Matched anew by id, because the bag may hold new objects and the selection is compared by
    // identity. What is filtered out or gone drops from the selection here, which keeps pieces out
    // of sight from being sent.
    this.select(this.selected.flatMap(({ id }) => this.pieces.find((one) => one.id === id) ?? []));
  }

  private showFilter(list: UIList<FilterChip>, key: "grade" | "element", choices: Choice[]): void {
    list.setData(choices, ([value, title], chip) => {
      chip.m_on.set({ title, visible: this.filter[key] === value });
      chip.m_off.set({ title, visible: this.filter[key] !== value });
      chip.setClick(() => {
        this.filter[key] = value;
        this.redraw();
      });
    });
  }

  private whyNoneSpare(): string | undefined {
    if (this.selected.length > 0 || this.spare.length > 0) return undefined;
    return this.pieces.length > 0 ? ALL_NEEDED : "没有能分解的装备";
  }

  /**
   * The spare pieces depend on the waiting ones, so these are asked for afresh before all is
   * selected.
   */
  private tapAll(): void {
    if (this.selected.length > 0) this.select([]);
    else this.askForWaiting(this.selectAll);
  }

  private askForWaiting(then?: () => void): void {
    ask(this, eCmdType.petOutfits, { parallel: true }, ({ value1: [, waiting] }) => {
      this.waiting = fromJson(waiting);
      // Renews `spare` with the new ids before selectAll reads it.
      this.redraw();
      then?.call(this);
    });
  }

  /**
   * All but what the pets of the lineup had better put on, and what waits for one that may be back. By
   * hand, that can be chosen too.
   */
  private findSpare(): EquipGS2C[] {
    // Each pet claims from what the pets before it left. Two pets that three equal collars would
    // improve take one each, and the third is spare.
    let spare = this.pieces.filter(({ id }) => !this.waiting.includes(id));
    for (const pet of PetMgr.getLineupPets()) {
      const wanted = bestPieces(pet, spare);
      spare = spare.filter((piece) => !wanted.includes(piece));
    }
    return spare;
  }

  private selectAll(): void {
    if (this.spare.length === 0) FloatEffect.upItems(ALL_NEEDED);
    // What he has chosen by hand before the answer stays chosen.
    this.select([...new Set([...this.selected, ...this.spare])]);
  }

  private toggle(piece: EquipGS2C): void {
    const { selected } = this;
    this.select(
      selected.includes(piece) ? selected.filter((one) => one !== piece) : [...selected, piece],
    );
  }

  /**
   * The one place that changes the selection, so that marks, rewards and buttons cannot drift from
   * it.
   */
  private select(pieces: EquipGS2C[]): void {
    const lineup = PetMgr.getLineupPets();
    this.selected = pieces;
    this.ui.m_list.setData(this.pieces, (piece, cell) => {
      cell.m_piece.setData(piece, PetEquipMgr.ins.getScore(piece));
      cell.m_piece.m_state.selectedPage = pieces.includes(piece) ? "claimed" : "normal";
      cell.m_better.visible = lineup.some((pet) => improves(piece, pet));
    });
    this.refreshItem();
  }

  private breakUp(): void {
    // The selection is not emptied here; redraw drops the pieces once they are out of the bag.
    const equipIdArr = this.selected.map(({ id }) => id);
    SoundUtils.ins.playSoundById(SoundEnum.DECOMPOSE_EQUIP_SOUND);
    askRecord(
      this,
      EquipDisassembleMSG.with({ type: EquipOwner.Pet, equipIdArr, payload: false }),
      { answer: EquipDisassembleMSG, alone: true },
    );
  }
}
