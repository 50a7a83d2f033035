/*
 * Lets the player choose helpers from two lists, the companions of the contest and his guild
 * mates. The work is done on `picked`, a copy of the shared choice, and only `invite` writes it
 * back; closing in another way leaves the choice as it was. Taps and page changes end in `redraw`,
 * which first drops whoever can no longer come.
 */
import { UI_VQBigWorldFriendTip } from "../../../../res/ui/VQBigWorld";
import { signURL } from "../../../../res/ui/VQCommon";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { MOST_HELPERS } from "../rules";
import {
  canStillCome,
  chosenSupporters,
  companionsOf,
  guildMates,
  showFace,
  type Supporter,
} from "../supporters";

/** By `SideEventElement`, from 1. */
const ELEMENT_SIGNS = ["wind", "water", "fire", "earth"] as const;

/** Picks the helpers of an element contest. */
export class VQBigWorldFriendTip extends FUIBase<UI_VQBigWorldFriendTip> {
  static override ui = UI_VQBigWorldFriendTip;

  static get selectUserDatas(): Supporter[] {
    return chosenSupporters();
  }

  protected override readonly follows = [
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_QUIT_GUILD,
  ];

  private contestId = 0;
  private picked: Supporter[] = [];

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
    this.ui.m_btn_invite.onClick(this, this.invite);
  }

  override onEnable(contestId = 0): void {
    this.contestId = contestId;
    this.picked = [...chosenSupporters()];
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    // Comes before the count and the marks below, so that a mate who has left takes up no place.
    this.picked = this.picked.filter(canStillCome);
    const offered = ui.m_c1.selectedIndex === 0 ? companionsOf(this.contestId) : guildMates();
    ui.m_isShowList.selectedIndex = Number(offered.length > 0);
    ui.m_isInGuild.selectedIndex = Number(VQGuildMgr.ins.inGuild);
    ui.m_lab_chosen.setVars({ count: this.picked.length, most: MOST_HELPERS });
    ui.m_list_invite.setData(offered, (one, cell) => {
      showFace(cell, one);
      cell.m_lab_name.text = one.nickName;
      cell.m_lab_power.text = one.isNPC
        ? "顺路的同伴"
        : `战力 ${StringUtils.convertNum(one.combatPower)}`;
      // The elements start at 1 and the array at 0, hence the step back.
      cell.m_img_element.url = signURL(ELEMENT_SIGNS[one.element - 1]);
      cell.m_lab_value.text = `+${one.elementValue}`;
      // Compared by name, because the lists are built anew at each redraw and their objects are
      // never the same.
      cell.m_select.selected = this.picked.some(({ username }) => username === one.username);
      cell.setClick(() => this.toggle(one));
    });
  }

  private toggle(one: Supporter): void {
    // A shorter list means that he was picked, so the tap takes him out. With three picked, a tap
    // on one of them leaves two; a tap on a fourth leaves all three, and he is refused.
    const others = this.picked.filter(({ username }) => username !== one.username);
    if (others.length < this.picked.length) this.picked = others;
    else if (others.length < MOST_HELPERS) this.picked.push(one);
    else FloatEffect.upItems(`最多请${MOST_HELPERS}位`);
    this.redraw();
  }

  private invite(): void {
    // Changes the shared array in place, so that whoever holds it sees the new choice.
    chosenSupporters().splice(0, MOST_HELPERS, ...this.picked);
    this.close();
  }
}
