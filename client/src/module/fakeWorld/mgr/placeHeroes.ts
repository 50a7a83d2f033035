import { objects } from "../scope";

/** Puts the player's hero somewhere else at once. Dog and companions keep their places about him. */
export function placeHeroes(x: number, y: number): void {
  const manager = objects();
  const [dx, dy] = [x - manager.heroPos.x, y - manager.heroPos.y];
  for (const hero of manager.getHeroObjs())
    for (const one of [manager.getOneObjectById(hero.petObjId), hero])
      one?.setPos(one.x + dx, one.y + dy);
}
