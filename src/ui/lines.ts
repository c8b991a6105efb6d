import { useFontScale } from '../platform/font-scale';

/** How many lines a text may take that has so many at the usual font size: in large type nothing more is cut off. */
export function useLines(): (usual: number) => number {
  const scale = useFontScale();
  return (usual) => Math.ceil(usual * scale);
}
