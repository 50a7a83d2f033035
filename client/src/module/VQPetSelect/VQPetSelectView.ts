/*
 * Lets the player look over the candidate pets of one reward and take one of them. Opening the
 * panel stores the reward's key, loads its candidates and draws the first view; after that the
 * controller m_c1 holds the selection. A click in the list moves that controller, its change runs
 * the redraw, and the stage, the skills and the take button all read the pet at its index. The
 * request goes out through VQPetSelectCtr, and the panel closes when the selection data changes.
 */
import { itemURL, type Skeleton } from "../../../../engine";
import type { PetStand, SkillCell } from "../../../res/ui/VQPet";
import { UI_VQPetSelectView } from "../../../res/ui/VQPetSelect";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { VQPetTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { openSkillTip, showPlaque, showSkill, showTags } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { breedOf } from "../VQPet/rules/formation";
import { VQPetSelectCtr } from "./VQPetSelectCtr";

const SPARKLE = "dynamic/uieffect/pet_embers";
const SPARKLE_GRADE = 5;

/** A reward that is a choice of pets: each is looked at on the stage, and one is taken. */
export class VQPetSelectView extends FUIBase<UI_VQPetSelectView> {
  static override ui = UI_VQPetSelectView;
  override blockOther = true;
  override drawCallOptimize = true;

  /** Each pose with its facing. */
  readonly _ani = [
    ["idle_a", -1],
    ["idle_b", 1],
  ] as const;
  pets: VQPetTbl[] = [];
  z7z8str = "";

  private skills: number[] = [];
  private figure: Skeleton | undefined;

  private get candidate(): VQPetTbl | undefined {
    // Undefined while the list is empty or the index lies outside it, so callers check for it or
    // fall back to a default.
    return this.pets[this.ui.m_c1.selectedIndex];
  }

  onClickPet(): void {
    const { candidate, z7z8str } = this;
    // Checked at the moment of the tap, so a reward that has been taken meanwhile gives a notice
    // and sends no second request.
    if (VQPetSelectCtr.ins.isTaken(z7z8str)) {
      FloatEffect.upItems("已经选择过了");
      this.close();
    } else if (candidate) VQPetSelectCtr.ins.getPet(candidate.id, z7z8str);
  }

  skillItemRender(index: number, cell: SkillCell): void {
    showSkill(cell, this.skills[index], false);
    cell.setClick(() => this.onLinkSkill(this.skills[index]));
  }

  onLinkSkill(skillId: number): void {
    openSkillTip(skillId, this.candidate?.getRealQuatily() ?? 1, 0, false);
  }

  refreshPos(formation: VQPetTbl): void {
    void this.onPetPlayingIconRender(formation, this.ui.m_pos);
  }

  async onPetPlayingIconRender(data: VQPetTbl, cell: PetStand): Promise<void> {
    if (cell.isDisposed) return;
    const grade = data.getRealQuatily();
    cell.m_state.selectedPage = "filled";
    cell.m_bg.url = itemURL("VQPet", `formationBg${grade}`);
    cell.m_sparkle.visible = grade >= SPARKLE_GRADE;
    if (cell.m_sparkle.visible) void showSK(SPARKLE, cell.m_sparkle);
    // Compared before the next line overwrites it: a redraw for the pet already on the stage does
    // not replay the transition.
    if (cell.data !== data) cell.m_t0.play();
    cell.data = data;
    this.figure = (await PetMgr.createPetSpine(data.id, cell.m_pos)) ?? this.figure;
    this.updateSpineAni();
  }

  updateSpineAni(index = -1): void {
    const { figure } = this;
    // The figure arrives after an await, by which time the panel or the figure itself may have
    // been destroyed.
    if (this.destroyed || !figure || figure.destroyed) return;
    const [pose, facing] = this._ani[Math.max(index, 0)];
    // The sign is stripped before the facing is applied, so repeated calls do not flip the figure:
    // a scale of 0.8 facing -1 becomes -0.8, and -0.8 stays -0.8.
    figure.scaleX = facing * Math.abs(figure.scaleX);
    figure.play(pose, true);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_skill.itemRenderer = (index, cell) => this.skillItemRender(index, cell);
    ui.m_list.onClickItem(this, (_, index) => (ui.m_c1.selectedIndex = index));
    ui.m_c1.onChanged(this, this.refresh);
    ui.m_btn_operate.onClick(this, this.onClickPet);
    ui.m_back.onClick(this, this.onClosePanel);
    ui.m_pos.setClick(() => PetMgr.openPetPreview(this.candidate?.id ?? 0));
    E.ins.on(EventName.PET_SELECT_DATA_CHANGE, this, this.onClosePanel);
  }

  override onEnable(arg: string | readonly string[]): void {
    this.z7z8str = typeof arg === "string" ? arg : arg[0];
    this.pets = VQPetSelectCtr.ins.getCandidates(this.z7z8str);
    this.refresh();
  }

  protected override redraw(): void {
    if (VQPetSelectCtr.ins.isTaken(this.z7z8str)) this.close();
    else this.refresh();
  }

  private refresh(): void {
    const { ui, candidate: row } = this;
    if (!row) return;
    const breeds = new Set(PetMgr.getAllPets().map(breedOf));
    ui.m_list.setData(this.pets, (one, cell) => {
      cell.setData({ cfgId: one.id }, one === row);
      cell.setPetUsed(PetMgr.findFormationPetHaveSameBreed(one.id));
    });
    showPlaque(ui.m_name, row, PetMgr.getPetName(row.id));
    showTags(ui.m_list_tag, row);
    // Ids of zero are dropped. The list must be stored before numItems is set, because the row
    // renderer looks skills up in it by index.
    this.skills = row.getSkills().filter((id) => id > 0);
    ui.m_list_skill.numItems = this.skills.length;
    ui.m_light.quality = row.getRealQuatily();
    ui.m_owned.text = breeds.has(row.breed) ? "已有同种灵兽" : "还没有这种灵兽";
    ui.m_kind.text = PetMgr.getPetTypeCN(row.id);
    ui.m_story.text = row.desc;
    this.refreshPos(row);
  }
}
