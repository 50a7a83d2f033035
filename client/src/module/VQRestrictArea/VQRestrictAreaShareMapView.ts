/*
 * Draws a maze layer out of the text of a shared map: onEnable lays the slabs it lists over a full
 * grid of MAZE_CELLS and compares the map's time with that of the current maze. The outcome, kept
 * in isOld, picks the hint and gives the button a reason not to jump.
 */
import { RestrictGridContent } from "../../../message/enums";
import { mazeCellIndex } from "../../../message/game/RestrictMsg";
import { CONTENTS, mazeArt, UI_VQRestrictAreaShareMapView } from "../../../res/ui/VQRestrictArea";
import { FUIBase, offer } from "../../manager/FGUI";
import { JumpView } from "../jump/JumpView";
import { MAZE_CELLS } from "./rules";
import { VQRestrictAreaCtrl } from "./VQRestrictAreaCtrl";

/** The row of `VQGamePanel`. */
const MAZE = 1229;

/** A layer as a mate has seen it. */
export class VQRestrictAreaShareMapView extends FUIBase<UI_VQRestrictAreaShareMapView> {
  static override ui = UI_VQRestrictAreaShareMapView;
  override beginsAnew = true;

  private isOld = false;

  override onAwake(): void {
    // Reads isOld at each call, so what onEnable sets later counts; an outdated map is named
    // before JumpView's own reason.
    const whyNot = () => (this.isOld ? "这张地图用不上了" : JumpView.whyNot(MAZE));
    offer(this, this.ui.m_btn_go, whyNot, this.onClickGo);
  }

  override onEnable([text, mapTime]: [text: string, mapTime: number]): void {
    const { ui } = this;
    const { data } = VQRestrictAreaCtrl.ins;
    const { layer, cells } = JSON.parse(text) as { layer: number; cells: number[][] };
    const known = new Map(cells.map(([x, y, content]) => [mazeCellIndex(x, y), content]));
    ui.m_layer.setVars({ layer });
    ui.m_list.setData(
      Array.from({ length: MAZE_CELLS }, (_, at) => at),
      (at, cell) => {
        // Undefined means the slab isn't in the text and is drawn closed; one listed as Nothing is
        // drawn open.
        const content = known.get(at);
        cell.m_slab.url = mazeArt(content === undefined ? "closed0" : "open");
        cell.m_icon.icon =
          CONTENTS[(content ?? RestrictGridContent.Nothing) + data.clientGridTypeOffset];
      },
    );
    this.isOld = mapTime !== data.createTime;
    ui.m_hint.text = this.isOld ? "这是以前的地图，石板已经换过了" : "暗着的石板，他也还没翻开";
  }

  private onClickGo(): void {
    this.close();
    JumpView.jump(MAZE);
  }
}
