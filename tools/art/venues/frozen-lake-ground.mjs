// The frozen lake at a pink winter dawn: what never changes, and the snow, ice and firs that its decorations share. x runs from -660 to 1740.
import {seed,rnd,pick,times,each,sin,cos,lerp,pt,mix,tone,lit,haze,M,defs,lin,rad,DOWN,ACROSS,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,
  scatter,blob,tube,crown,tuft,glow,glint} from './shapes.mjs';

export const SNOW=['#FFFFFF','#FFF0F6','#BCC2F2','#8484CC'], ICE=['#F4FFFF','#9CE8FF','#3CA4EC','#1E5CB8'], BERRY=['#FF7C8C','#D81E4C','#9C0C3C','#640A30'],
  STONE=['#E4CCE4','#A894C8','#6C64A4','#484078'], FIR=['#10284C','#14445C','#1C6870','#3C9484','#8CCCA4'], DUSK='#4C4CB0', AIR='#DCB4E0';
export const box=(x,y,w,h,fill,edge,k=2)=>path(`M${pt([x,y])}h${w}v${h}h${-w}Z`,fill,edge,k);
export const shade=(x,y,a,b=a*.3)=>blur(5,.36,oval(x+a*.3,y+b*.2,a,b,DUSK));

// Shadows on snow are violet, and long at this hour.
defs.set('cast',`<filter id="@cast" x="-15%" y="-30%" width="130%" height="160%" color-interpolation-filters="sRGB"><feFlood flood-color="${DUSK}"/>`
  +'<feComposite in2="SourceAlpha" operator="in"/><feGaussianBlur stdDeviation="3"/></filter>');
export const casting=(name,draw,x,y,k=1)=>`<g opacity=".3" filter="url(#@cast)"><g transform="matrix(1 0 -.75 -.24 ${pt([x,y])})">${stamp(name,draw,0,0,k)}</g></g>`+stamp(name,draw,x,y,k);
export const mirrored=(name,draw,x,y,k=1)=>blur(4,.24,stamp(name,draw,x,y,[k,-k*.42]))+blur(3,.3,oval(x+8*k,y,34*k,7*k,ICE[3]))+stamp(name,draw,x,y,k);

// ---------- snow and ice
export const snow=(d,w=2)=>path(d,lin([[0,SNOW[0]],[.5,SNOW[1]],[1,SNOW[2]]],[.3,0,.55,1]),mix(SNOW[2],SNOW[3],.6),w);
export const cap=(x,y,r,h=r*.5)=>snow(curve([[x-r,y],[x-r*.6,y-h*.75],[x,y-h],[x+r*.65,y-h*.7],[x+r,y+h*.1],[x+r*.55,y+h*.4],[x+r*.1,y+h*.2],[x-r*.45,y+h*.45]],true),1.6);
// A drift is lit on the left, throws a soft shadow to the right, and dissolves at its foot.
export const drift=(x,y,a,h=a*.22)=>blur(9,.34,path(`M${pt([x-a*.1,y-h*.8])}Q${pt([x+a*.7,y-h*.7])} ${pt([x+a*1.3,y+h*.1])}Q${pt([x+a*.6,y+h*.5])} ${pt([x+a*.1,y])}Z`,'#8C90E0'))
  +path(`M${pt([x-a*1.15,y])}C${pt([x-a*.75,y-h*.1])} ${pt([x-a*.6,y-h*.75])} ${pt([x-a*.28,y-h*.82])}C${pt([x-a*.1,y-h*1.1])} ${pt([x+a*.2,y-h*1.05])} ${pt([x+a*.36,y-h*.6])}C${pt([x+a*.6,y-h*.5])} ${pt([x+a*.8,y-h*.1])} ${pt([x+a*1.15,y])}Z`,
    lin([[0,'#FFFFFF',1],[.4,'#FFF0F4',.8],[1,'#FFE8F4',0]],DOWN));
export const icicles=(f,k,l)=>each(k,(i,t)=>{const [x,y]=f(t),h=l*(i%2?rnd(.35,.6):rnd(.7,1.1)),w=2+h/11;
  return path(`M${pt([x-w,y])}L${pt([x,y+h])}L${pt([x+w,y])}Z`,lin([ICE[0],ICE[1]],ACROSS),ICE[2],1.2)});
export const crystal=(x,y,l,w,turn,m=ICE)=>at(x,y,1,path(poly([[-w*.7,0],[-w,-l*.7],[0,-l],[w,-l*.7],[w*.7,0]]),lin([m[1],m[2]],DOWN),m[3],2.5)
  +path(poly([[-w*.6,-2],[-w+1.5,-l*.7],[0,-l+2],[w*.1,-l*.64],[0,-2]]),lin([m[0],'#FFE0F4',m[1]],DOWN))+fade(.8,path(poly([[0,-l+2],[w-1.5,-l*.7],[w*.1,-l*.64]]),m[0])),turn);
export const flake=r=>each(6,i=>{const p=(d,a=0,l=0)=>pt([r*(d*sin(i*60)+l*sin(i*60+a)),-r*(d*cos(i*60)+l*cos(i*60+a))]);return `M0 0L${p(1)}M${p(.58,-50,.3)}L${p(.58)}L${p(.58,50,.3)}`});
export const boulder=(x,y,r)=>shade(x,y+r*.4,r*1.1)+path(blob(x,y,r,r*.66,6,.12),body(STONE),STONE[3],2)+cap(x-r*.05,y-r*.3,r*.86,r*.5);

// ---------- plants
const skirt=(y,w,top,lobes,droop,notch)=>{const p=times(lobes+1,(_,t)=>[lerp(w,-w,t)+rnd(-2,2),y+sin(t*180)*w*.2+rnd(-2,2)]);
  return `M0 ${top}Q${pt([w*.4,lerp(top,y,.68)])} ${pt(p[0])}`+each(lobes,i=>{const [a,b]=[p[i],p[i+1]],d=droop*rnd(.6,1.3);
    return notch?`L${pt([lerp(a[0],b[0],.5)*.9,(a[1]+b[1])/2-d])}L${pt(b)}`:`C${pt([a[0]+2,a[1]+d])} ${pt([b[0],b[1]+d])} ${pt(b)}`})+`Q${pt([-w*.4,lerp(top,y,.68)])} 0 ${top}Z`};
// 260 high at k = 1. "air" is how far away it is, "load" how much snow it carries.
export const fir=(x,y,k,air=0,load=.8,v=Math.floor(rnd(0,2)))=>stamp(`fir${v}-${air*100|0}-${load*100|0}`,()=>{const p=haze(FIR,air,AIR),s=haze(load<.7?['#F8D4EC','#A8B4EC','#5C74C0']:['#FFFFFF','#FFE0EC','#A8B0EC'],air*.7,AIR);
  return box(-8,-30,16,32,mix('#5C3444',AIR,air))+each(6,(i,t)=>{const w=lerp(80,22,t),foot=-32-i*37,top=foot-lerp(74,44,t);
    return path(skirt(foot,w,top,9-i,9,true),lin([tone(p,.72),tone(p,.42),tone(p,.12)],[0,.2,1,.8]),tone(p,.05),2)
      +path(skirt(lerp(top,foot,load*.86),w*load*.94,top,5-(i>>1),11),lin(s,[0,.3,1,.7]))})+oval(0,3,22,6,s[1])},x,y,k);
export const berries=(x,y,k=1)=>stamp('berries',()=>each([[-5,-2],[5,-3],[0,5]],([u,v])=>oval(u,v,5,5,rad(BERRY.slice(0,3),[.35,.3,.8]),BERRY[3],1.1)+oval(u-1.6,v-1.8,1.3,1.3,'#FFF0F0')),x,y,k,rnd(-30,30));
export const sprig=(x,y,l,turn)=>{const v=Math.floor(rnd(0,2));return stamp('sprig'+v,()=>{const d=each(7,i=>`M${i*5+8} ${-10+i*.7}L${i*5} 0L${i*5+8} ${10-i*.7}`)+'M0 0H41';
  return line(d,FIR[0],5.4)+line(d,tone(FIR,v?.8:.62),2.8)},x,y,l/40,turn)};
export const winterberry=(x,y,k)=>stamp('winterberry',()=>{const twigs=times(7,(i,t)=>[lerp(-52,52,t)+rnd(-5,5),-46-sin(t*180)*44+(i%2)*16]);
  return fade(.25,oval(22,2,50,9,DUSK))+line(each(twigs,([u,v])=>`M${pt([u*.12,0])}Q${pt([u*.3,v*.6])} ${pt([u,v])}`),'#6C3848',3.2)
    +each(twigs,([u,v],i)=>berries(u*.62,v*.7,.7)+berries(u,v,.9)+(i%2?'':cap(u,v-8,9)))+cap(0,2,22,9)},x,y,k);
const reeds=(x,y,k=1)=>stamp('reeds',()=>tuft(0,0,58,'#B8846C',7)+tuft(-4,2,40,'#F0C49C',6)+each([[-14,-68],[6,-80],[22,-60]],([u,v])=>line(`M${u/3} 0L${u} ${v}`,'#A8745C',2)
  +line(`M${u} ${v}v14`,'#7C4448',7)+oval(u,v-3,5,3.4,'#FFFFFF'))+cap(0,3,24,8),x,y,k);
const RIME=['#8C84D0','#B4ACEC','#E4CCF4','#FFE8F2','#FFFFFF'];
const birch=(x,y,k,v)=>shade(x+40*k,y+4,80*k,13*k)+stamp('birch'+v,()=>path('M-12 2Q-3-80-6-130L-40-190-30-194 0-150 24-200 34-194 8-128Q7-70 13 2Z',round(SNOW),STONE[2],2)
  +line(each(5,i=>`M${i%2?1:-6} ${-22-i*24}h6`),STONE[3],3.5)+crown(0,-236,96,92,RIME,14)+icicles(t=>[lerp(-62,62,t),-176+20*sin(t*180)],8,26)
  +each(scatter(9,0,-230,74,64),([u,w])=>berries(u,w,.8))+cap(0,3,26,10),x,y,k);

// ---------- far away
const cloud=(x,y,k)=>at(x,y,k,path('M-200 12Q-170-8-120-4Q-100-30-52-22Q-16-52 32-28Q80-38 102-10Q172-14 210 12Q0 28-200 12Z',lin(['#E8B8E8','#FFC0D4','#FFF0D8'],DOWN))+oval(-70,36,120,6,'#FFDCD8'));
const peak=(x,y,w,air)=>{const h=640-y,c=k=>mix(k,'#FFC8D4',air),P=([u,v])=>[x+u*w,y+v*h],j=()=>rnd(-.03,.03);
  const left=[[-1,1],[-.66+j(),.56],[-.5,.5+j()],[-.34+j(),.25],[-.22,.22+j()],[-.04,.01],[0,0]],right=[[.05,.02],[.2+j(),.2],[.3,.23+j()],[.52+j(),.52],[.64,.57],[1,1]];
  const ridge=[[.14,1],[-.06,.72],[.1+j(),.52],[-.05,.34+j()],[.05,.18],[0,0]],all=poly([...left,...right].map(P));
  return path(all,lin([c('#FFF6F0'),c('#FFB4C8'),c('#D494D4')],DOWN))+path(poly([...ridge,...right].map(P)),lin([c('#B4A4EC'),c('#8C84DC'),c('#A890DC')],DOWN))
    +fade(.55,each([[-.22,.23],[-.5,.5],[-.12,.44],[-.32,.56]],([u,v])=>path(poly([[u,v],[u+.07,v+.11],[u+.02,v+.17],[u+.08,v+.32],[u-.04,v+.17]].map(P)),c('#B48CD8'))))
    +fade(.6,each([[.2,.22],[.34,.42],[.17,.5]],([u,v])=>path(poly([[u,v],[u+.14,v+.24],[u+.06,v+.2],[u+.04,v+.28],[u-.03,v+.12]].map(P)),c('#DCD0FC'))))};
const wood=(y,k,air,step)=>each(Math.ceil(2480/step),i=>{const x=-700+i*step+rnd(-9,9);return fir(x,y+22*sin(x/3.1)+rnd(-8,8),k*rnd(.8,1.2),air)});
const far=()=>{seed(3);return each([[-620,250,330,.45],[-150,330,300,.5],[400,300,300,.5],[1090,230,360,.4],[1690,260,330,.45]],p=>peak(...p))
  +each([[-400,300,370,.08],[720,200,470,0],[1400,300,400,.08]],p=>peak(...p))+box(-660,450,2400,200,lin([[0,'#FFD4D8',0],[.7,'#FFD4DC',.9],[1,'#F4CCE8',1]],DOWN))
  +wood(606,.34,.72,22)+box(-660,600,2400,200,lin(['#E8C8EC','#FFE8F0'],DOWN))+wood(664,.5,.46,40)};

// ---------- the lake and its shores
const SHORE=[[-560,900],[-420,800],[-180,790],[40,812],[260,826],[470,800],[680,790],[860,822],[900,900],[930,975],[1060,1000],[1180,950],[1380,930],[1600,960],[1690,1060],[1520,1170],[1260,1180],
  [1040,1160],[820,1200],[560,1232],[300,1206],[60,1200],[-180,1230],[-430,1170],[-590,1040]], LAKE=curve(SHORE,true);
export const onLake=s=>clip(LAKE,s), offShore=s=>onLake(clip(curve(SHORE.map(([x,y])=>[x,y+15]),true),s));
const bank=()=>onLake(at(5,20,1,blur(5,.4,line(LAKE,'#28489C',22)))+at(0,8,1,line(LAKE,'#9CA4E8',16)))+line(LAKE,'#FFF4F8',9);
const crack=(x,y)=>{let p=[x,y];return line(poly(times(5,()=>p=[p[0]+rnd(16,44),p[1]+rnd(-13,13)]),'')+`M${pt([x+70,y])}l20 18l30 4`,'#F0FCFF',1.8,.55)};
const lake=()=>path(LAKE,lin([[0,'#7490D8'],[.3,'#94BCEC'],[1,'#6CA8E4']],DOWN))+onLake(blur(16,.4,oval(-40,930,220,110,'#FFC4DC')+oval(1380,1030,220,50,'#FFC4DC'))
  +each(22,(_,t)=>oval(-40+rnd(-90,90),830+t*300,rnd(70,190)*(1.1-t*.6),rnd(3,8),lin([[0,'#FFC4DC',0],[.5,'#FFE0DC',.9],[1,'#FFC4DC',0]],ACROSS)))+blur(8,.55,oval(-362,900,90,60,ICE[1]))
  +each(26,()=>crack(rnd(-600,1600),rnd(830,1190)))+each(46,()=>oval(rnd(-600,1700),rnd(820,1210),rnd(40,130),rnd(2,6),lin([[0,'#FFFFFF',0],[.5,'#FFFFFF',.55],[1,'#FFFFFF',0]],ACROSS))))+bank();
const crag=(x,y,w,h)=>{const P=([u,v])=>[x+u*w,y-v*h],c=rnd(.05,.3);
  return path(poly([[-1,.04],[-1.02,.5],[-.8,1],[.74,1],[.98,.6],[1.04,.04],[c,-.06]].map(P)),lin([STONE[0],STONE[1],STONE[2]],[0,0,.6,1]),STONE[3],3)
    +fade(.6,path(poly([[c,1],[c+.14,.62],[c-.08,.4],[c,-.06],[1.04,.04],[.98,.6],[.74,1]].map(P)),STONE[2]))+line(poly([[-1,.5],[-.6,.42],[-.44,.2],[-.5,.02]].map(P),'')+poly([[-.6,.42],[c-.08,.4],[.7,.3]].map(P),''),STONE[3],2,.5)
    +icicles(t=>P([lerp(-.7,.66,t),.97]),8,46)+cap(x-w*.03,y-h,w*.92,w*.3)+cap(x-w*.4,y+4,w*.6,13)};
const waterfall=()=>each([[-480,590,.8],[-250,600,.7],[-590,620,.9]],p=>fir(...p,.2))
  +each([[-380,740,110,180],[-520,760,104,176],[-250,760,80,150],[-620,830,84,150],[-480,830,66,110],[-190,796,60,84],[-266,812,44,84]],p=>crag(...p))
  +each([[-362,700,84,136],[-370,578,58,146]],([x,y,w,h])=>each([0,8,1,7,2,6,3,5,4],i=>{const u=x+(i-4)*w/4.4,l=h*rnd(.85,1.08);
    return path(`M${pt([u-15,y+8])}q15-26 30 0q3 ${l*.6|0}-15 ${l|0}q-18 ${-l*.4|0}-15 ${-l|0}Z`,round(ICE),ICE[2],2)+line(`M${pt([u-6,y+14])}v${l*.45|0}`,'#FFFFFF',3,.8)})+cap(x,y-2,w*1.1,20))
  +each([[-440,850,50,-30],[-410,852,70,-10],[-310,846,60,14],[-282,842,42,36]],([x,y,l,a])=>crystal(x,y,l,13,a))+cap(-360,848,70,20);
// Anselm's balloon, which has had to land.
const balloon=()=>shade(1400,862,120,20)+at(1390,856,1,line('M-50-140L-28-48M50-140L28-48M-18-136L-10-48M18-136L10-48',M.wood[3],2.5)
  +each([[152,M.rose],[116,M.cream],[72,M.rose],[25,M.cream]],([w,m])=>path(`M${-w/3} -136C${-w*.6} -190 ${-w} -230 ${-w} -300C${-w} -390 ${-w*.5} -430 0-430C${w*.5} -430 ${w} -390 ${w} -300C${w} -230 ${w*.6} -190 ${w/3} -136Z`,body(m),M.rose[3],2.5))
  +tube('M-50-137Q0-126 50-137',7,M.gold)+line('M-122-330q10-44 46-66','#FFFFFF',8,.7)+cap(0,-420,78,22)+icicles(t=>[lerp(-42,42,t),-128],7,24)
  +path('M-36-48H36L30 0H-30Z',round(M.wood),M.wood[3])+line('M-33-32H33M-31-16H31M-16-46V0M0-46V0M16-46V0',M.wood[2],2)+tube('M-38-48H38',8,M.wood),7)
  +line('M1362 816Q1300 866 1256 852',M.wood[3],2.5)+tube('M1256 868V840',7,M.wood)+cap(1392,860,58,15);
const fishing=()=>blur(4,.35,oval(1420,1092,90,14,ICE[3]))+at(1400,1088,1,path('M30 0L66-18V-84L30-72Z',BERRY[2],BERRY[3])+path('M-50-6V-76L-10-112 30-72V0Z',body(BERRY),BERRY[3])+line('M-36-8V-86M16-2V-84',BERRY[2],2)
  +path('M-25-4V-58L5-56V-2Z','#FFE4A0',SNOW[0],4)+snow('M-62-74L-12-126 28-138 78-90Q80-78 68-80L36-64-10-106-54-66Q-66-64-62-74Z'))
  +oval(1290,1104,30,12,SNOW[0],SNOW[2],2)+oval(1290,1104,21,7,ICE[3])+line('M1336 1110L1296 1050',M.wood[3],3)+line('M1296 1050L1290 1102','#FFFFFF',1.4);
const hare=(x,y,k)=>at(x,y,k,fade(.3,oval(14,0,36,7,DUSK))+oval(-26,-10,9,9,SNOW[0],SNOW[3],2)+oval(-2,-20,25,21,body(SNOW),SNOW[3],2)
  +each([-16,10],a=>at(16,-50,1,oval(0,-17,6.5,19,SNOW[1],SNOW[3],2)+oval(0,-16,2.6,12,M.blush[1]),a))+oval(19,-42,16,14,body(SNOW),SNOW[3],2)+oval(24,-44,2.4,3,STONE[3])+oval(34,-39,2.4,2,M.rose[1]));
const duck=(head,coat)=>()=>line('M-4-12V0h10M6-12L9-1h10',M.peach[2],3.5)+path('M-34-40Q-10-34 12-42C34-36 28-10 0-10C-22-10-32-24-34-40Z',body(coat),coat[3],2)+path('M-20-32Q-4-38 8-30Q0-14-20-32Z',coat[2])
  +path('M28-56q16-1 16 5q-8 4-17 1Z',M.gold[1],M.gold[3],1.4)+oval(18,-54,13,13,body(head),head[3],2)+line('M9-41q9 4 17-1','#FFFFFF',3)+oval(23,-57,2,2.4,FIR[0]);
const ducks=()=>mirrored('drake',duck(M.teal,M.cream),-220,1060,1.05)+mirrored('duck',duck(M.wood,M.wood),-310,1080,.95)+line('M-500 1064q50 30 100 22M-494 1076q46 26 92 20','#FFFFFF',2,.8)
  +blur(3,.3,oval(-376,1096,24,6,ICE[3]))+at(-366,1088,.66,duck(M.gold,M.gold)(),-38);
const tracks=(a,b,k)=>each(k,(i,t)=>oval(lerp(a[0],b[0],t),lerp(a[1],b[1],t)+(i%2)*9+16*sin(t*300),6,3,'#A0A4E4'));
const TRAIL='M366 1510Q360 1650 150 1960H400Q520 1680 526 1510Z';
const land=()=>{seed(5);return path(curve([[-700,690],[-300,660],[100,690],[500,670],[900,680],[1300,700],[1780,670]])+'V1920H-700Z',lin([[0,'#FFE4EC'],[.3,'#F4E4F8'],[.58,'#DCD8FA'],[1,'#9CA0E4']],DOWN))
  +blur(16,.75,each([[-520,90],[-240,130],[60,70],[250,150],[560,80],[800,130],[1130,90],[1400,140]],([x,w])=>path(`M${x} 1200h${w}l${300+w} 700h${-w*2.4}Z`,lin([[0,'#FFD0D4',0],[.3,'#FFDCE0',1],[1,'#FFD0E4',.2]],DOWN))))
  +blur(12,.3,each([[-420,70],[-90,60],[150,60],[440,70],[680,60],[980,80],[1270,70]],([x,w])=>path(`M${x} 1210h${w}l${300+w} 690h${-w*2.2}Z`,lin([[0,'#7C80E0',0],[.3,'#7C80E0',1],[1,'#7C80E0',.2]],DOWN))))
  +each([[-80,760,150],[1200,800,160],[1600,860,170],[-420,1330,220],[-60,1330,170],[330,1280,110],[720,1290,130],[1260,1300,200],[1600,1280,190],[-260,1500,240],[130,1560,220],[760,1560,220],[1120,1500,190],[1480,1520,250]],p=>drift(...p))
  +blur(5,.7,at(-8,-4,1,path(TRAIL,'#9C9CE0')))+blur(4,1,path(TRAIL,lin(['#F0DCF4','#C4C0F4'],DOWN)))+each(13,(i,t)=>oval(lerp(440,250,t**1.4)+(i%2)*30,1560+t*350,8,12,'#A4A4E4'))
  +each([[-130,720,.8],[-50,740,.95],[40,716,.75],[120,724,1],[1160,730,.85],[1250,716,.7],[1540,740,.85],[1630,770,1.05],[1720,750,.9]],p=>fir(...p,.22))
  +each([[500,716,.95],[590,706,1.12],[690,706,1.25],[790,710,1.3],[890,716,1.2],[990,730,1.3]],p=>fir(...p,.1,.6))+blur(8,.75,oval(740,760,270,44,'#34448C'))
  +each([[545,772,.95],[640,776,1.05],[740,778,1.1],[835,790,1.15]],p=>fir(...p,0,.6))+lake()+waterfall()+balloon()+fishing()
  +each([[940,820,1.3],[1070,850,1.5]],([x,y,k])=>shade(x+20,y,80*k,18)+fir(x,y,k,0,.68))
  +each([[-100,776,22],[-60,786,14],[-40,1248,26],[4,1264,15],[1040,1470,30],[998,1490,16],[1130,930,20],[1210,1196,30],[1262,1206,17],[-470,1190,36]],p=>boulder(...p))
  +each([[30,818,.7],[-540,1110,1.1],[-250,1240,1],[-200,1248,.8],[1180,960,.8],[1560,1176,1],[1610,1160,.8]],p=>reeds(...p))
  +tracks([-330,1450],[-40,1290],13)+tracks([1330,1420],[1130,1290],9)+birch(-530,1440,1.25,0)+birch(1180,900,.74,1)+hare(-250,1380,1.2)+hare(-180,1420,.8)+ducks()
  +each([[1660,1400,1.7],[1520,1480,1.3]],([x,y,k])=>shade(x+30,y,90*k,22)+fir(x,y,k))+hare(1390,1450,[-1.1,1.1])+each([[-90,1450,1.1],[1240,1420,1.2],[-420,1540,1.2],[1170,1460,.8]],p=>winterberry(...p))
  +each(120,()=>fade(.9,glint(rnd(-660,1740),rnd(1250,1700),pick([3,4,6]))))};
const bullfinch=(x,y,k)=>at(x,y,k,path('M-14-12L-42-2-38 4-10-2Z','#2C2C5C')+oval(0,-17,19,17,body(M.red),BERRY[3],1.6)+path('M-20-12Q-18-34 2-32Q4-12-20-12Z',STONE[1],STONE[3],1.5)
  +path('M-3-30Q4-46 17-36L19-26Q8-22-3-30Z','#2C2C5C')+path('M18-34l8 4-8 4Z',M.gold[1])+oval(11,-33,1.8,1.8,'#FFFFFF'));
const border=()=>{seed(8);return each([[-640,1860,1.5],[-170,1980,1.3],[1260,1980,1.3],[1730,1880,1.5],[-10,1900,1.45],[1090,1910,1.5]],p=>fir(...p))
  +drift(120,1930,330,90)+drift(960,1940,330,90)+winterberry(90,1960,2.3)+winterberry(1000,1936,2.2)+bullfinch(100,1746,1.3)};

export const scenery={
  back:{sky:()=>box(-660,0,2400,660,lin([[0,'#7C8CE0'],[.25,'#C4A0E4'],[.48,'#FFA8C8'],[.72,'#FFD0B8']],DOWN))+glow(130,440,560,'#FFE4B0',1)+glow(130,440,170,'#FFFFF0',1)+oval(130,440,58,58,'#FFFDE8')
      +each(40,()=>fade(.7,glint(rnd(300,1740),rnd(10,170),pick([2,3,5])))),
    clouds:()=>cloud(330,230,.8)+cloud(1000,180,.7)+cloud(-200,330,.8)+cloud(-480,170,1)+cloud(1560,320,.8), land:()=>far()+land()},
  front:{border, light:()=>glow(130,440,640,'#FFB8B0',.12)+glow(130,440,110,'#FFFFF0',.7)}};
