import { cell, drawn, frameOf, sways, unlit } from "../drawing";
import { shapesOf } from "./shapes";

/** A tile set: pictures by name, numbered in the order in which they were first asked for. */
export class TileSet {
  private readonly numbers = new Map<string, number>();

  constructor(
    readonly name: string,
    /** The number by which maps know its first tile. */
    readonly firstgid: number,
  ) {}

  gid(name: string): number {
    const number = this.numbers.get(name) ?? this.numbers.size;
    this.numbers.set(name, number);
    return this.firstgid + number;
  }

  get text(): string {
    const tiles = [...this.numbers].map(([image, id]) => {
      const [, , imagewidth, imageheight] = frameOf(drawn(image)).map(Math.round);
      const type = sways(image) || unlit(image).flames.length > 0 ? "moving" : undefined;
      return JSON.stringify({ id, type, image, imagewidth, imageheight, ...shapesOf(image) });
    });
    const head = {
      type: "tileset",
      name: this.name,
      columns: 0,
      margin: 0,
      spacing: 0,
      tilewidth: cell.width,
      tileheight: cell.height,
      grid: { orientation: "isometric", ...cell },
      tilecount: tiles.length,
    };
    return `${JSON.stringify(head).slice(0, -1)},"tiles":[\n${tiles.join(",\n")}\n]}\n`;
  }
}
