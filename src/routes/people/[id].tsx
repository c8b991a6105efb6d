export { PersonScreen as default } from '../../account/people/PersonScreen';
