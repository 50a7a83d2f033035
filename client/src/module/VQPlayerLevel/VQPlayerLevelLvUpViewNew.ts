/*
 * Shows the title just reached: power and gain, reward, hero, privileges and functions. onEnable
 * fills it from its arguments and from DC.selfVo, which must already hold the new level. After
 * DEAF_MS the mask takes a tap, which starts playListShowAni; that puts the cells on one timeline
 * and arms the close at its end. Closing by tap, by timer or by removal ends in conclude, which
 * hands the rewards to endNewTitle.
 */
import { timer, type Transition } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { VQItem } from "../item/VQItem";
import {
  type FunctionCell,
  type PrivilegeRow,
  UI_VQPlayerLevelLvUpViewNew,
} from "../../../res/ui/VQPlayerLevel";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQFunctionOpenTbl, VQPlayerLevelTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showPlayer } from "../../utils/VQViewUtils";
import { VQCommonIcon } from "../item/VQCommonIcon";
import { holdPopups } from "../popup/besidePopups";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { GetRewardMgr } from "../VQGetReward/GetRewardMgr";
import { endNewTitle } from "./endNewTitle";
import { showFunction, showPrivilege } from "./titleCells";

const DEAF_MS = 1000; // the tap that asked for the title must not also dismiss it
const CLOSE_MS = 1000;
const PRIVILEGE = { ms: 250, sound: 10156 };
const FUNCTION = { ms: 300, sound: 10155 };

type Args = [power: number, gain: number, reward: InventoryAddGS2C, taskReward?: InventoryAddGS2C];

/** The new title. A tap unlocks what it brings, one by one, and then the view closes. */
export class VQPlayerLevelLvUpViewNew extends FUIBase<UI_VQPlayerLevelLvUpViewNew> {
  static override ui = UI_VQPlayerLevelLvUpViewNew;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  private power = 0;
  reward: InventoryAddGS2C | undefined = undefined;
  taskReward: InventoryAddGS2C | undefined = undefined;

  /**
   * Looked up again at each use, and undefined when the table has no row for the level; the
   * readers below then fall back to an empty name or an empty list.
   */
  private get title(): VQPlayerLevelTbl | undefined {
    return VQPlayerLevelTbl.getCfg(DC.selfVo.cLv);
  }

  override onEnable([power, gain, reward, taskReward]: Args): void {
    const { ui } = this;
    holdPopups(this);
    this.power = power;
    this.reward = reward;
    this.taskReward = taskReward;
    ui.m_power.m_txt_power.text = StringUtils.convertNum(power);
    // A gain of zero or less leaves the field empty, so neither "+0" nor a negative number
    // appears.
    ui.m_power.m_txt_power_add.text = gain > 0 ? `+${StringUtils.convertNum(gain)}` : "";
    const entries = GetRewardMgr.parseVQData(reward);
    ui.m_list_reward.setData(entries, (entry, cell) => this.onRenderItem(entry, cell));
    this.showSpine();
    this.refreshNextOpenPrivilege();
    this.refreshNextOpenFun();
    ui.m_t0.play();
    // The hint and the tap handler are armed together, so the hint never invites a tap that would
    // be ignored.
    timer.once(DEAF_MS, this, () => {
      ui.m_hint.visible = true;
      ui.m_mask.onClick(this, this.playListShowAni);
    });
  }

  /** Also when it is swept away. */
  override onDestroy(): void {
    this.conclude();
  }

  onRenderItem(entry: Parameters<VQCommonIcon["setData"]>[0], cell: VQItem): void {
    new VQCommonIcon(cell).setData(entry, false, true);
  }

  showSpine(): void {
    const { m_nextLv, m_nextIcon } = this.ui;
    m_nextLv.m_txt_lv.text = String(DC.selfVo.cLv);
    m_nextLv.m_txt_lvname.text = this.title?.lv_name ?? "";
    void showPlayer(m_nextIcon, DC.selfVo, m_nextIcon.scaleX);
  }

  refreshNextOpenPrivilege(): void {
    const ids = this.title?.privilegeId ?? [];
    this.ui.m_list_privilege.visible = ids.length > 0;
    this.ui.m_list_privilege.setData(ids, (id, cell) => this.onRenderPrivilegeList(id, cell));
  }

  onRenderPrivilegeList(id: number, cell: PrivilegeRow): void {
    const row = showPrivilege(cell.m_item, id);
    if (row) cell.m_txt_desc.text = row.desc;
  }

  refreshNextOpenFun(): void {
    // Some wait for a day beside the title.
    const ids = (this.title?.functionOpnId ?? []).filter((id) =>
      VQFunctionOpenMgr.ins.checkOpenByConfig(VQFunctionOpenTbl.getCfg(id), true),
    );
    this.ui.m_list_fun.setData(ids, (id, cell) => this.onRenderFunList(id, cell));
  }

  onRenderFunList(id: number, cell: FunctionCell): void {
    showFunction(cell, id);
  }

  playListShowAni(): void {
    const { m_mask, m_hint, m_list_privilege, m_list_fun } = this.ui;
    // The handler goes first, so that a second tap cannot queue the whole timeline again.
    m_mask.offClick(this, this.playListShowAni);
    m_hint.visible = false;
    const steps = [
      ...m_list_privilege.cells.map((cell) => ({
        ms: PRIVILEGE.ms,
        play: () => this.playPrivilegeItem(cell),
      })),
      ...m_list_fun.cells.map((cell) => ({ ms: FUNCTION.ms, play: () => this.playFunItem(cell) })),
    ];
    // Start time of the next step in ms. With two privileges and one function the steps start at
    // 0, 250 and 500, and the sum ends at 800: from then a tap closes the view, and at 1800 it
    // closes by itself.
    let at = 0;
    for (const { ms, play } of steps) {
      timer.once(at, this, play);
      at += ms;
    }
    // It goes by itself, or at a tap.
    timer.once(at, this, () => m_mask.onClick(this, this.onClosePanel));
    timer.once(at + CLOSE_MS, this, this.onClosePanel);
  }

  playPrivilegeItem(cell: PrivilegeRow): void {
    reveal(cell.m_t0, PRIVILEGE.sound);
    cell.m_c1.selectedIndex = 1;
  }

  playFunItem(cell: FunctionCell): void {
    reveal(cell.m_t0, FUNCTION.sound);
    cell.m_c1.selectedIndex = 1;
  }

  override onClosePanel(): void {
    // A tap and the timer both lead here. Whichever comes first removes the other, so that the
    // close does not run a second time.
    timer.clear(this, this.onClosePanel);
    this.ui.m_mask.offClick(this, this.onClosePanel);
    this.close(true, enumWindowAniType.Scale);
    this.conclude();
  }

  /** Once, as the close begins. */
  private conclude(): void {
    const { reward, taskReward } = this;
    // The fields are emptied before the call. onClosePanel and onDestroy both come here, and the
    // later one finds no reward and does nothing, so endNewTitle runs once per opening.
    this.reward = this.taskReward = undefined;
    if (reward) endNewTitle(this.power, reward, taskReward);
  }
}

function reveal(transition: Transition, sound: number): void {
  // The sound hangs on the "go" label of the transition. The hook is set before play, or a label
  // at the very start could pass without sound.
  transition.setHook("go", () => SoundUtils.ins.playSoundById(sound));
  transition.play();
}
