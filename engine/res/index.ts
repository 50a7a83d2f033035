export * from "./Clip";
export type {
  AnyPicture,
  Bitmap,
  Drawer,
  Drawing,
  Frames,
  Movie,
  PictureSource,
  Still,
} from "./drawing";
export { sizeOfPicture, stillsOf } from "./drawing";
export { manifest, type Versions } from "./manifest";
export { packagePictures } from "./packagePictures";
export { type Painter, setPainter } from "./painter";
export { isAllDrawn, whenDrawn } from "./pending";
export * from "./ParticleTrail";
export * from "./Picture";
export { PictureEvent } from "./Projector";
export type * from "./puppet";
export type { ResourceType } from "./readers";
export * from "./resources";
export { isStandIn } from "./standIn";
export * from "./UIClip";
export * from "./UIImage";
export * from "./UILoader";
