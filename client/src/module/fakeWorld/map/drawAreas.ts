/*
 * Wipes the overlay on each call and paints it anew from the current world objects, then marks the
 * first hero, if there is one, with a dot on top. Circles are centred on the object's own
 * position, while outlines go to the canvas just as they are stored.
 */
import type { VectorGraphics } from "../../../../../engine";
import { objects } from "../scope";
import type { WorldObject } from "../worldObject/WorldObject";
import type { ShapeData } from "../worldObject/WorldObjectData";

const REACH_COLOUR = "#F1FC332F";
const BLOCK_COLOUR = "#FF00002F";
const HERO_COLOUR = "#0000FF2F";
const HERO_RADIUS = 3;

/** For the designers: where traps hit, where things are reached, and what blocks the way. */
export function drawAreas(graphics: VectorGraphics): void {
  graphics.clear();
  for (const object of objects().worldObjects) {
    const { rogueTrap, interactive, rogueBlock } = object.data;
    drawShape(graphics, object, rogueTrap);
    drawShape(graphics, object, interactive);
    if (rogueBlock?.area && !rogueBlock.disable) graphics.drawPoly(rogueBlock.area, BLOCK_COLOUR);
  }
  const hero = objects().getFirstHeroObj();
  if (hero) graphics.drawCircle(hero.x, hero.y, HERO_RADIUS, HERO_COLOUR);
}

function drawShape(graphics: VectorGraphics, { x, y }: WorldObject, shape?: ShapeData): void {
  if (!shape?.radius?.length || shape.disable) return;
  // The length of the radius list picks the form: one entry is a circle, more mean an outline,
  // which is drawn only if it exists.
  if (shape.radius.length === 1) graphics.drawCircle(x, y, shape.radius[0], REACH_COLOUR);
  else if (shape.area) graphics.drawPoly(shape.area, REACH_COLOUR);
}
