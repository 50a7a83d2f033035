import { type MapSpot, rockSpots } from "../../../../../art/scenes/places/landLayout";

const COLUMNS = 4;

type Cell = [x: number, y: number];

/** The rocks on which passing events stand. A taken one is named "main index,x,y". */
export class PassingEventSpots {
  /** By part of the map; a land has one. */
  private readonly _boomEvtPosDatas = [
    {
      free: rockSpots.map((_, at): Cell => [at % COLUMNS, Math.floor(at / COLUMNS)]),
      maxX: COLUMNS - 1,
      maxY: rockSpots.length / COLUMNS - 1,
    },
  ];

  take(): { clientStr: string; spot: MapSpot } | undefined {
    const cell = this._boomEvtPosDatas[0].free.shift();
    return cell && { clientStr: `0,${cell.join()}`, spot: rockSpots[cell[1] * COLUMNS + cell[0]] };
  }

  release(clientStr: string): void {
    const [mainIndex, x, y] = clientStr.split(",").map(Number);
    const part = this._boomEvtPosDatas.at(mainIndex);
    if (!part || x > part.maxX || y > part.maxY) return;
    if (!part.free.some((cell) => cell[0] === x && cell[1] === y)) part.free.push([x, y]);
  }
}
