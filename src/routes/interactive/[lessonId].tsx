export { InteractivePlayer as default } from '../../player/interactive/InteractivePlayer';
