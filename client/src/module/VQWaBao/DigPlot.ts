import { Picture, type UIComponent } from "../../../../engine";
import { BigGrid, digArt, propArt } from "../../../res/ui/VQWaBao";
import type { BigGridRecord } from "./mapFile";
import { GridState } from "./rules";

/** The plot's pictures overhang its cells by so much; below they have a side as well. */
const MARGIN = 12;
/** Half a cell's diamond, in which a plot's picture counts its cells. */
const STEP = { x: 48, y: 24 } as const;
const HOLE = { width: 132, height: 74 } as const;
/** The foot of what stands on a plot lies so far below its sign. */
const FOOT = 30;

type Look = "soil" | "done" | "shut" | "paved" | "light";

const looks: Record<GridState, Look> = {
  [GridState.Open]: "soil",
  [GridState.Shut]: "shut",
  [GridState.DugOut]: "done",
  [GridState.Box]: "done",
  [GridState.Well]: "paved",
};

/** What stands on a plot, with its size. */
const things: Partial<Record<GridState, [url: string, width: number, height: number]>> = {
  [GridState.Shut]: [digArt("boards"), 128, 124],
  [GridState.Box]: [propArt("chest3Open"), 170, 150],
};

export interface PlotStanding {
  state: GridState;
  count: number;
  max: number;
  /** What its bubble shows, a prop. */
  holds: string;
}

/** A big grid on the map: its ground, its holes and its sign. */
export class DigPlot {
  readonly ui: BigGrid = BigGrid.create();
  private holes = 0;
  private look: Look | undefined;

  constructor(
    readonly record: BigGridRecord,
    private readonly land: string,
    parent: UIComponent,
  ) {
    const { ui } = this;
    const { startX, startY, width, height } = record;
    parent.addChild(ui).set({ x: startX, y: startY, width, height });
    for (const face of [ui.m_ground, ui.m_light])
      face.set({ width: width + 2 * MARGIN, height: height + 3 * MARGIN });
    ui.m_id.visible = false;
    this.place();
  }

  /** Its sign and its bubble stand where the record says. */
  place(): void {
    const { ui, record } = this;
    ui.m_sign.setXY(...record.offset0);
    ui.m_bubble.setXY(...record.offset1);
  }

  /** For the editor: the bare ground with its number. */
  showNumber(): void {
    const { ui, record } = this;
    this.showGround("soil");
    ui.m_thing.visible = ui.m_bar.visible = ui.m_btn_info.visible = false;
    ui.m_id.visible = true;
    ui.m_id.title = String(record.id);
    ui.m_bubble.visible = record.setBubblePos;
    ui.m_what.url = propArt("chest3");
  }

  private showGround(look: Look): void {
    if (look === this.look) return;
    this.look = look;
    this.ui.m_ground.url = this.pictureOf(look);
  }

  show({ state, count, max, holds }: PlotStanding): void {
    const { ui, record } = this;
    const isOpen = state === GridState.Open;
    this.showGround(looks[state]);
    ui.m_sign.visible = isOpen;
    ui.m_bar.max = max;
    ui.m_bar.value = count;
    ui.m_bubble.visible = record.setBubblePos && (isOpen || state === GridState.Shut);
    ui.m_what.url = propArt(holds);
    const thing = things[state];
    ui.m_thing.visible = thing !== undefined;
    if (thing) {
      const [url, width, height] = thing;
      const [x, y] = record.offset0;
      ui.m_thing.set({ url, width, height, x: x - width / 2, y: y + FOOT - height });
    }
    while (this.holes < (isOpen ? count : 0)) this.addHole();
    if (!isOpen) this.clearHoles();
  }

  /** In the plot's own measure; without a place somewhere in its middle. */
  addHole(at = this.placeOfHole(this.holes)): void {
    this.holes++;
    const hole = this.ui.m_holes.addChild(new Picture(digArt("hole")));
    hole.setSize(HOLE.width, HOLE.height);
    hole.setXY(at.x - HOLE.width / 2, at.y - HOLE.height / 2);
  }

  /** Calls for the eye, three times. Its light is as large as the plot, and painted only now. */
  shine(): void {
    this.ui.m_light.url = this.pictureOf("light");
    this.ui.m_t0.play(null, 3);
  }

  private clearHoles(): void {
    this.ui.m_holes.removeChildren(true);
    this.holes = 0;
  }

  /** Spread over the cells, the same at each visit. */
  private placeOfHole(n: number): { x: number; y: number } {
    const { area, startX, startY, id } = this.record;
    const { x, y } = area[(n * 11 + id * 3 + 5) % area.length];
    return { x: x - startX, y: y - startY + STEP.y };
  }

  private pictureOf(look: Look): string {
    const { area, startX, startY } = this.record;
    const steps = area.map(({ x, y }) =>
      [(x - startX) / STEP.x, (y - startY) / STEP.y].map((n) => n.toString(36)).join(""),
    );
    return digArt(`plot_${this.land}_${look}_${steps.join("")}`);
  }
}
