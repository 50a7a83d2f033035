/*
 * Scales a progress bar to the stage and switches its points: index 2 gives two thirds and selects
 * points 0 to 2.
 */
import type { StageBar } from "../../../res/ui/VQGongFu";

const LAST_STAGE = 3;

/** How far the week has come: 0 to 3. */
export class VQGFStageBar {
  constructor(private readonly ui: StageBar) {}

  setStage(index: number): void {
    const { m_pro, m_point0, m_point1, m_point2, m_point3 } = this.ui;
    m_pro.scaleX = index / LAST_STAGE;
    [m_point0, m_point1, m_point2, m_point3].forEach(
      (point, at) => (point.m_c1.selectedIndex = Number(at <= index)),
    );
  }
}
