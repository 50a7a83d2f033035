/*
 * Lists the partners that can be bound to one pet and shows the present one with its skill.
 * onEnable fixes the pet's id, and the pet itself is looked up anew at each use, so no outdated
 * record is held. redraw fills the part about the pet and then calls showList, which a change of
 * tab calls alone. A choice only sends a request and leaves the view as it is.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { type FriendRow, UI_VQPetSelectFriendView } from "../../../res/ui/VQPetSelect";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { openSkillTip, showSkill } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { refreshFriendCell } from "../VQPetDesc/friendCell";
import { getUnusedFriendId, getUsedFriendId, placedPets, starRowOf } from "./partners";

const FREE_TAB = 1;

/** Binds a partner to a pet, who then fights with the partner's skill. */
export class VQPetSelectFriendView extends FUIBase<UI_VQPetSelectFriendView> {
  static override ui = UI_VQPetSelectFriendView;

  protected override readonly follows = [EventName.PET_FRIEND_CHANGE];

  private petId = 0;
  private ids: number[] = [];

  get pet(): DeputyGS2C | undefined {
    return DC.getDeputyById(this.petId);
  }

  showList(): void {
    const { ui } = this;
    const own = this.pet?.fIdArr ?? [];
    const taken = ui.m_c1.selectedIndex === FREE_TAB ? [] : getUsedFriendId(this.petId);
    // The pet's own partners come first, then the unused ones, then, off the free tab, those in
    // use. The set removes ids that stand in more than one list.
    this.ids = [...new Set([...own, ...getUnusedFriendId(), ...taken])];
    ui.m_list.numItems = this.ids.length;
    ui.m_empty.visible = this.ids.length === 0;
  }

  onListRender(index: number, cell: FriendRow): void {
    const id = this.ids[index];
    const isOwn = this.pet?.fIdArr.includes(id) ?? false;
    const user = isOwn ? undefined : this.getFriendUser(id);
    this.showCell(id, cell);
    cell.m_used.selectedIndex = user ? 1 : 0;
    cell.m_user.setData(user);
    cell.m_user.showBare();
    // A partner of this pet shows as its own; any other is a first binding when the pet has none,
    // else a replacement.
    cell.m_style.selectedPage = isOwn
      ? "own"
      : this.ui.m_haveUsed.selectedIndex === 0
        ? "bind"
        : "change";
    const whyNobody = () => (this.pet ? undefined : "请先上阵一只灵兽");
    for (const button of [cell.m_btn, cell.m_btn_free])
      offer(this, button, whyNobody, () => this.onSelect(id));
  }

  showCell(id: number, cell: FriendRow): void {
    cell.m_desc.text = effectOf(id);
    refreshFriendCell(cell.m_friend, id);
  }

  getFriendUser(id: number): DeputyGS2C | undefined {
    // This pet is left out, so the result is another placed pet that holds the partner.
    return placedPets().find((pet) => pet.id !== this.petId && pet.fIdArr.includes(id));
  }

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (index, cell) => this.onListRender(index, cell);
    this.ui.m_c1.onChanged(this, this.showList);
  }

  /** Without a pet it is about the first of the lineup. */
  override onEnable(petId?: number): void {
    this.petId = petId ?? placedPets().at(0)?.id ?? 0;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, pet } = this;
    const id = pet?.fIdArr.at(0) ?? 0;
    const { skill, skill_lv } = starRowOf(id) ?? {};
    ui.m_haveUsed.selectedIndex = id ? 1 : 0;
    ui.m_pet.setData(pet);
    refreshFriendCell(ui.m_friend, id);
    ui.m_desc.text = id ? effectOf(id) : "请一位伙伴和它结伴，它在战斗中就能得到伙伴的本事。";
    ui.m_list_skill.setData(skill ? [skill] : [], (skillId, cell) => {
      showSkill(cell, skillId, false);
      cell.title = "助战";
      cell.setClick(() => openSkillTip(skillId, skill_lv ?? 1));
    });
    // Must come after m_haveUsed is set, because the rows read it to choose between binding and
    // changing.
    this.showList();
  }

  private onSelect(id: number): void {
    const { pet } = this;
    // Choosing a partner that is already bound sends 0 in place of its id: for a pet bound to 7, a
    // tap on 7 sends 0 and a tap on 9 sends 9.
    if (pet) PetMgr.sendPetFriend(pet.id, pet.fIdArr.includes(id) ? 0 : id);
  }
}

/** A partner without a star has no skill yet. */
function effectOf(id: number): string {
  const row = starRowOf(id);
  return row?.skill
    ? PetMgr.parseSkillDesc(row.skill, row.skill_lv ?? 1)
    : `升到1星后生效：${row?.skill_simple_desc ?? ""}`;
}
