import { clamp, releaseOwner, timer } from "../../../../engine";
import { VQBubble } from "../../../res/ui/VQBubble";
import type { CampBuilding, UI_VQMainCampsiteView } from "../../../res/ui/VQMainCampsite";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { campGates } from "./campGates";

const EVERY_MS = 7000;
const SHOWN_MS = 3500;
/** The columns of entrances take so much of either side. */
const SIDES = 170;
/** Of a building under another: its bubble leaves that one's name readable. */
const LOWER = 16;

/** The buildings in view that have something for the player say so, one after the other. */
export class CampBubbles {
  private readonly bubble: VQBubble;
  private turn = 0;

  constructor(private readonly ui: UI_VQMainCampsiteView) {
    this.bubble = ui.m_comp_bubble.addChild(VQBubble.with({ visible: false }).create());
  }

  onEnable(): void {
    timer.loop(EVERY_MS, this, this.showNext);
    this.showNext();
  }

  onDisable(): void {
    releaseOwner(this);
    this.hide();
  }

  /** A building with a lit dot or arrow, while all that have one lie beyond the screen's edge. */
  findUnseenCall(): CampBuilding | undefined {
    const { m_content: camp, scrollPane, width } = this.ui.m_panel;
    const { m_comp_cave: cave } = camp;
    const isLit = (building: CampBuilding) =>
      (building.m_comp_red.visible && building.m_comp_red.alpha > 0) ||
      (building === cave && cave.m_img_jt.visible);
    const calling = campGates
      .map(({ name }) => camp[name])
      .filter((building) => building.m_ctr_lock.selectedIndex === 1 && isLit(building));
    const isSeen = ({ x, width: own }: CampBuilding) =>
      x + own > scrollPane.posX && x < scrollPane.posX + width;
    return calling.some(isSeen) ? undefined : calling.at(0);
  }

  private showNext(): void {
    const { m_content: camp, scrollPane, width: seen } = this.ui.m_panel;
    const [from, to] = [scrollPane.posX + SIDES, scrollPane.posX + seen - SIDES];
    const middleOf = ({ x, width }: CampBuilding) => x + width / 2;
    const calling = campGates.filter(
      ({ name, red }) =>
        red &&
        camp[name].m_ctr_lock.selectedIndex === 1 &&
        middleOf(camp[name]) > from &&
        middleOf(camp[name]) < to &&
        VQReddotManager.ins.getReddotCount(red) > 0,
    );
    if (calling.length === 0) return;
    const { name, hint = "" } = calling[this.turn++ % calling.length];
    const { bubble } = this;
    bubble.set({ visible: true, title: hint });
    const x = middleOf(camp[name]) - bubble.width / 2;
    bubble.setXY(clamp(x, from, to - bubble.width), camp[name].y + LOWER - bubble.height / 2);
    bubble.m_t0.play();
    timer.once(SHOWN_MS, this, this.hide);
  }

  private hide(): void {
    this.bubble.visible = false;
  }
}
